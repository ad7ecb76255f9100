// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { freshSite } from './callSite'
import { encipher } from './cipher'
import { demo } from './index'
import {
  knownCertifications,
  knownChannels,
  knownEvents,
  knownForums,
  knownMembers,
  knownPosts,
} from './seed/known'

let site = freshSite()
// Each test gets a new site, so likes, deletions and points of one test don't reach the next.
beforeEach(() => (site = freshSite()))
/**
 * Looks up the site when it is called, not when it is defined. All members made within one test
 * therefore meet on the same site.
 */
const as = (uid?: number) => site.as(uid)

it('keeps likes and collections apart by member', async () => {
  const [one, other, guest] = [await as(1), await as(12), await as()]
  const read = async (call: typeof one) =>
    (await call('vyapi/com/threadInfo', { thread_id: knownPosts.onePicture })).data
  // A like names the post_id of the thread, not the thread's own id. The count is read first
  // because the later checks are relative to it.
  const { post_id, support_count } = await read(one)
  const like = { model: 'thread', row: post_id }

  expect((await one('vyapi/common/doSupport', like)).data.support_count).toBe(support_count + 1)
  await one('vyapi/common/collect', { tid: knownPosts.onePicture })
  expect(await read(one)).toMatchObject({ is_support: 1, is_collect: 1 })
  expect(await read(other)).toMatchObject({ is_support: 0, is_collect: 0, support_count: support_count + 1 })

  // The same call takes the like back, so the count must return to where it began, not rise by
  // two.
  await one('vyapi/common/doSupport', like)
  expect(await read(one)).toMatchObject({ is_support: 0, support_count })
  expect((await guest('vyapi/common/doSupport', like)).data.need_login).toBe(1)

  // The post of this activity is in no feed.
  const event_id = 602
  await one('vyapi/event/postAdd', { event_id, content: '几点集合？', to_reply_id: 0 })
  const [comment] = (await other('vyapi/event/threadReply', { event_id })).data.list
  // Comments on activities are liked under another model than posts, and with the id of the
  // comment.
  await other('vyapi/common/doSupport', { model: 'event', row: comment.id })
  const [liked] = (await other('vyapi/event/threadReply', { event_id })).data.list
  expect(liked).toMatchObject({ is_support: 1, support_count: 1 })
})

it('pages every list to its end, without a gap or a repetition', async () => {
  const call = await as(1)
  // Each entry hides where its reply keeps the list, so one loop can page through all three.
  const lists: Record<string, (page: number) => Promise<{ id: number }[]>> = {
    channel: async page =>
      (await call('vyapi/Channel/getChannelDataList', { channel_id: knownChannels.recommend, page })).data
        .thread_list,
    comments: async page =>
      (await call('vyapi/com/threadReply', { tid: knownPosts.fortyFiveComments, page, type: 2 })).data.list,
    follow: async page =>
      (await call('vyapi/com/indexThread', { type: 'follow', page, row: 10 })).data.user.post,
  }
  for (const [name, load] of Object.entries(lists)) {
    const ids: number[] = []
    // Has no upper bound: the loop ends at the first page that is empty or null, so a list that
    // repeated its last page for ever would never leave it.
    for (let page = 1; ; page++) {
      const items = await load(page)
      if (!items?.length) break
      ids.push(...items.map(({ id }) => id))
    }
    if (name === 'comments') expect(ids).toHaveLength(45)
    // A set drops repeated ids, so equal sizes mean that no item came on two pages.
    expect(new Set(ids).size, name).toBe(ids.length)
    // Guards against passing on a single page: with 10 rows a page, more than 30 ids take at least
    // four pages.
    expect(ids.length, name).toBeGreaterThan(30)
  }
})

it('withholds what a reader has not paid for or may not read', async () => {
  const [guest, buyer] = [await as(), await as(3)]
  const read = async (call: typeof guest, id: number) =>
    (await call('vyapi/com/threadInfo', { thread_id: id })).data
  const whole = await read(buyer, knownPosts.paidText)
  const cut = await read(guest, knownPosts.paidText)
  // The number stands in the paid part of the text, so finding it or not tells the whole text from
  // the cut one.
  expect(whole).toMatchObject({ need_pay: 0, content: expect.stringContaining('1855') })
  expect(cut).toMatchObject({ need_pay: 1, content: expect.not.stringContaining('1855') })

  const pictures = (await read(guest, knownPosts.paidPictures)).image
  // The first picture stays visible; all later ones share a single address, which is why the set
  // has size 1.
  expect(new Set(pictures.slice(1).map(({ image }: { image: string }) => image)).size).toBe(1)
  // The file is still listed, but without an address to load it from.
  expect((await read(guest, knownPosts.paidFile)).file[0].url).toBeNull()

  const answers = { tid: knownPosts.questionPaidLook, page: 1 }
  // Withheld answers are null, not an empty list, which would look like a question without
  // answers.
  expect((await guest('vyapi/com/threadReply', answers)).data.list).toBeNull()

  // A post that can't be read gives a reason in place of its content, and each cause has its own
  // words; a deleted post gives no data at all.
  expect(await read(guest, knownPosts.membersOnly)).toMatchObject({ info: '请先登录' })
  expect(await read(guest, knownPosts.paidForum)).toMatchObject({ info: '付费版块内容,购买后查看', fid: 11 })
  expect(await read(buyer, knownPosts.noAccess)).toMatchObject({ info: '没有访问权限' })
  expect(await read(guest, knownPosts.deleted)).toBeNull()

  await buyer('vyapi/com/sendThread', { type: 1, is_weibo: 1, content: '只给自己看', look_jurisdiction: 2 })
  // Sending doesn't give the id here, so the post is taken from the top of the writer's own list.
  const [diary] = (await buyer('vyapi/user/myPost', { uid: 3, type: 0 })).data.list
  expect(await read(buyer, diary.id)).toMatchObject({ content: '只给自己看' })
  expect(await read(await as(12), diary.id)).toMatchObject({ info: '没有访问权限' })
})

it('lets members delete their own posts and comments only', async () => {
  const [writer, other, admin] = [await as(1), await as(12), await as(knownMembers.admin)]
  const tid = knownPosts.twoComments
  const list = async () => (await writer('vyapi/com/threadReply', { tid, type: 1 })).data.list
  const { path, url } = (await writer('vyapi/common/uploadPicture', { file: 'iVBORw0KGgo=' })).data
  // The upload gives two forms of one picture: the path is sent, as JSON text within the field,
  // and the url is what readers get back.
  const written = { thread_id: tid, content: '写错了', image: JSON.stringify([path]) }
  await writer('vyapi/com/postAdd', { ...written, to_reply_id: 0 })
  const [comment] = await list()
  expect(comment).toMatchObject({ content: '写错了', image_artwork_master: [url] })
  // Has to come before the writer's own deletion, or the error could simply mean that the comment
  // is gone.
  expect(await other('vyapi/com/deleteComPost', { id: comment.id })).toMatchObject({ msg: 'error' })
  expect(await writer('vyapi/com/deleteComPost', { id: comment.id })).toMatchObject({ msg: '删除成功' })
  // The post began with two comments, so only the added one has gone.
  expect(await list()).toHaveLength(2)

  // Commenting on a post gives no right to delete it; the admin may, and then it is gone for
  // others too.
  expect(await writer('vyapi/com/deleteCom', { id: tid })).toMatchObject({ msg: 'error' })
  expect(await admin('vyapi/com/deleteCom', { id: tid })).toMatchObject({ data: { info: '删除成功' } })
  expect((await other('vyapi/com/threadInfo', { thread_id: tid })).data).toBeNull()
})

it('streams AI answers with cut lines', async () => {
  // Calls the demo directly because the helper would parse the whole reply as one JSON envelope,
  // while this one is a stream of lines.
  const response = await demo.request('/site/flows/api/open/flow/run/invoke', {
    method: 'POST',
    body: JSON.stringify({ label: 'pinglun', params: { content: '今天吃面' }, stream: true }),
  })
  const lines = (await response.text()).split('\r\n')
  // Keeps the lines that begin with the six characters of the data prefix and parses what follows;
  // blank and other lines drop out.
  const pieces = lines.flatMap(line => (line.startsWith('data: ') ? [JSON.parse(line.slice(6))] : []))
  // A piece holds just a fragment of the answer, or none, so the JSON can be parsed only after all
  // pieces are joined in order.
  const answer = pieces.map(({ data }) => data.content ?? '').join('')
  expect(JSON.parse(answer).comment).toHaveLength(3)
})

it('reaches an activity by its own id', async () => {
  const call = await as(1)
  const event = { event_id: knownEvents.open }
  expect(await call('vyapi/event/get_event', { id: knownEvents.open })).toMatchObject({
    data: { is_collect: 0, is_start_enroll: 1, is_end_enroll: 0 },
  })
  // Collecting is a switch: the same call made twice ends where it began.
  expect((await call('vyapi/event/collect', event)).data.info).toBe('收藏成功')
  expect((await call('vyapi/event/collect', event)).data.info).toBe('取消收藏成功')
})

it('gives a promised bounty to whoever has answered, and back only to an asker without answers', async () => {
  const [asker, answerer] = [await as(1), await as(5)]
  const points = async () => (await answerer('vyapi/user/infoGet')).data.score1
  const before = await points()
  const tid = knownPosts.ownQuestion
  await answerer('vyapi/com/postAdd', { thread_id: tid, content: '别盖严', to_reply_id: 0 })
  // Once somebody has answered, the asker can't delete the question and so take the bounty back.
  // The answer above has to come first for this to be refused.
  expect(await asker('vyapi/com/deleteCom', { id: tid })).toMatchObject({ msg: 'error' })
  const [answer] = (await asker('vyapi/com/threadReply', { tid, type: 1 })).data.list
  await asker('vyapi/answer/acceptAnswer', { answerId: answer.id })
  expect(await points()).toBe(before + 30)
  // Accepting the same answer again must not pay a second 30 points.
  await asker('vyapi/answer/acceptAnswer', { answerId: answer.id })
  expect(await points()).toBe(before + 30)
  // After the bounty is paid out, nothing is owed any more and the question can go.
  expect((await asker('vyapi/com/deleteCom', { id: tid })).data.info).toBe('删除成功')
})

it('tells those who look after a post that it was reported', async () => {
  const report = { to_uid: 5, content: knownPosts.fourPictures, reason: 1 }
  await (
    await as(9)
  )('vyapi/com/reportForum', report)
  const isTold = async (uid: number) =>
    (await (await as(uid))('vyapi/Commessage/message_index')).data.message.content.includes('举报了')
  // The admin and member 25 look after the post and are told; member 12 does not and hears
  // nothing.
  expect(await Promise.all([knownMembers.admin, 25, 12].map(isTold))).toEqual([true, true, false])
})

it('decides on what members apply for: a forum, a certification, a post, their own money', async () => {
  // Only setTimeout is faked, and before anything is applied for, so the waiting decisions land on
  // the fake clock. Date stays real, so advancing the timers doesn't end login tokens.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const call = await as(9)
  await call('vyapi/com/applyJoinForum', { fid: knownForums.workshop, reason: '想学木工' })
  await call('commonapi/Certification/entity_post', { id: knownCertifications.plain })
  await call('vyapi/com/sendThread', {
    type: 1,
    is_weibo: 1,
    content: '第一把勺子',
    fid: knownForums.workshop,
  })
  const money = { type: 'alipay', account: 'a', name: 'b', amount: 20, password: encipher('123456') }
  await call('payapi/index/withdraw', money)
  vi.advanceTimersByTime(130_000)
  vi.useRealTimers()
  const told = (await call('vyapi/Commessage/messageUserNotice', {})).data.slice(0, 4)
  // Newest first, so the titles run against the order of the applications: money, post,
  // certification, forum.
  expect(told.map(({ title }: { title: string }) => title)).toEqual([
    '提现已到账',
    '审核通过',
    '认证审核通过',
    '申请已通过',
  ])
})

it('shows the founder of a circle what waits for them there, and nothing of other forums', async () => {
  const [founder, writer] = [await as(9), await as(12)]
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await founder('vyapi/com/createUpdateCircle', { name: '湖边晨跑', property: 1 })
  // The circle must be approved before it shows among the founder's circles, and the second
  // advance settles the writer's request before the post is sent.
  vi.advanceTimersByTime(130_000)
  const { id: fid } = (await founder('vyapi/com/myCircles', { page: 1 })).data[0]
  await writer('vyapi/com/applyJoinForum', { fid, reason: '每天跑' })
  vi.advanceTimersByTime(130_000)
  await writer('vyapi/com/sendThread', { type: 1, is_weibo: 1, content: '六点半见', fid })
  // The clock isn't advanced after the post, so it is still waiting when the founder looks.
  vi.useRealTimers()
  const [told] = (await founder('vyapi/Commessage/messageUserNotice', {})).data
  expect(told).toMatchObject({ title: '有帖子等待审核', content: '「六点半见」' })
  expect((await founder('vyapi/com/forbiddenList', { page: 1, row: 10 })).data).toBeNull()
})

it('lets those who look after a forum reward and delete posts, and tells the authors; the home page is not theirs', async () => {
  const [moderator, author] = [await as(knownMembers.forumAdmin), await as(5)]
  // Member 1 makes the moderator responsible for the kitchen forum on this site; the rights
  // checked below depend on it.
  await site
    .as(1)
    .then(call => call('demo/appoint', { uid: knownMembers.forumAdmin, fid: knownForums.kitchen, on: 1 }))
  const id = knownPosts.fourPictures
  // The given fields are spread last, so a call can replace the shared ones.
  const manage = (fields: object) =>
    moderator('vyapi/com/management', { id, is_on: 1, end_time: 1, ...fields })
  expect(await manage({ type: 'index_top' })).toMatchObject({ msg: 'error' })
  // The reward travels as JSON text with the number as a string, and the log shows it as 7 with
  // the name of the points.
  const reward = JSON.stringify([{ flag: 'score1', num: '7' }])
  await manage({ type: 'reward', reward, reward_explain: '写得好' })
  const log = (await moderator('vyapi/com/forum_admin_score_log_list', { fid: 0 })).data
  expect(log[0]).toMatchObject({
    do_uid: knownMembers.forumAdmin,
    tid: id,
    reword: '7 积分',
    explain: '写得好',
  })
  await moderator('vyapi/com/deleteCom', { id, delete_type: 4 })
  // Newest first: the deletion, with the words for delete type 4, then the reward given before it.
  const told = (await author('vyapi/Commessage/messageUserNotice', {})).data.slice(0, 2)
  expect(told).toMatchObject([
    { title: '内容被删除', content: expect.stringContaining('重复发布') },
    { title: '积分奖励' },
  ])
})
