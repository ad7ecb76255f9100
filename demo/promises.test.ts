// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Refusal } from './call'
import { type CallSite, freshSite } from './callSite'
import { encipher } from './cipher'
import { answers } from './index'
import { knownForums, knownPosts } from './seed/known'
import type { Site } from './site'

// What members wait for comes at once.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout'] }))
afterEach(() => void vi.useRealTimers())
/**
 * Runs the setTimeout callbacks due within 130 seconds, at once. Only setTimeout is faked, so Date
 * keeps the real time and promises settle as usual.
 */
const later = () => vi.advanceTimersByTime(130_000)

/** Founds a circle, which then is open, and gives its number. */
async function found(founder: CallSite, name: string, property = 0): Promise<number> {
  await founder('vyapi/com/createUpdateCircle', { name, property })
  later()
  const circles: { id: number; name: string }[] = (await founder('vyapi/com/myCircles')).data
  // The circle is found again by its name, so a founder must not use one name twice in a test.
  // Without a match the number is 0.
  return circles.find(circle => circle.name === name)?.id ?? 0
}

/** Publishes a short post and gives its number. */
async function publish(writer: CallSite, content: string, more: object = {}): Promise<number> {
  await writer('vyapi/com/sendThread', { type: 1, is_weibo: 1, is_close_comment: 1, content, ...more })
  const { uid } = (await writer('vyapi/user/infoGet')).data
  // The new post is taken to be the first of the writer's own list, which holds only while the
  // newest stands first.
  return (await writer('vyapi/user/myPost', { uid, type: 0 })).data.list[0].id
}

/** The calls whose answers to somebody have one of the words, when each of their fields has one of these values. */
async function callsThatTell(site: Site, words: RegExp, uid: number | undefined, values: number[]) {
  // A set, because the same path can tell something in several rounds and should be listed once.
  const telling = new Set<string>()
  for (const value of ['weibo', 'forum', '', ...values])
    for (const [path, answer] of answers) {
      if (path.startsWith('demo/')) continue
      const usual: Record<string, unknown> = { page: 1, row: 1000, limit: 1000, keyword: '秘' }
      // A field outside the usual four reads as this round's value in text form: with 5, both
      // `uid` and `tid` are '5'. The usual ones stay fixed, so that lists come with up to 1000
      // rows and searches look for 秘.
      const fields = new Proxy(usual, { get: (_, name: string) => usual[name] ?? String(value) })
      // Every call gets the same site, so whatever one of them changes is there for the next.
      const call = { site, fields, member: site.member(uid), request: new Request('http://localhost') }
      // The async wrapper turns an error thrown at once into a rejection, so that the catch below
      // sees it too.
      const ask = async () => answer(call)
      // A Refusal is searched for the words like any other reply. Any other error becomes false,
      // which matches none of the words used here.
      const reply = await ask().catch(reason => reason instanceof Refusal && reason.reply)
      if (words.test(JSON.stringify(reply))) telling.add(path)
    }
  return [...telling]
}

it('never gives a number twice, so that nothing new stands in the place of what is gone', async () => {
  const site = freshSite()
  const [founder, other] = [await site.as(5), await site.as(9)]
  const circles = [await found(founder, '早起的人'), await found(other, '晚睡的人')]
  expect(new Set(circles).size).toBe(2)

  // The comment hangs on the old number. If the next post were given that number again, the
  // comment could turn up beneath it; the last check expects no replies, for which the answer has
  // null and not an empty list.
  const old = await publish(founder, '写错了')
  await other('vyapi/com/postAdd', { thread_id: old, content: '哪里错了？', to_reply_id: 0 })
  await founder('vyapi/com/deleteCom', { id: old })
  const next = await publish(other, '重新写')
  expect(next).not.toBe(old)
  expect((await other('vyapi/com/threadReply', { tid: next, type: 1 })).data.list).toBeNull()
})

it('tells nobody but its members of a private circle, whatever they ask for', async () => {
  const { site, as } = freshSite()
  const [founder, guest] = [await as(5), await as(9)]
  // 水缸 stands only in the circle's name and 金鱼 only in what is written, so the checks can tell the
  // two apart. 秘 is in all of them because callsThatTell searches for it.
  const fid = await found(founder, '秘 水缸', 2)
  const post = await publish(founder, '秘 金鱼帖', { fid, topic: '秘 金鱼话题', at_user: '9,12' })
  await founder('vyapi/com/postAdd', { thread_id: post, content: '秘 金鱼评论', to_reply_id: 0 })
  const comment = (await founder('vyapi/com/threadReply', { tid: post, type: 1 })).data.list[0].id
  await publish(founder, '秘 金鱼日记', { look_jurisdiction: 2 })
  // Somebody who was there for a day has left traces, and knows the circle's name.
  await founder('vyapi/com/inviteCircleMember', { id: fid, uid: 9 })
  const [invitation] = (await guest('vyapi/Commessage/messageUserNotice')).data
  await guest('vyapi/com/setInvite', { invite_id: invitation.link_id, status: 1 })
  // Shows that the guest really could read the post as a member; otherwise the silence expected
  // later would prove little.
  expect((await guest('vyapi/com/threadInfo', { thread_id: post })).data.content).toContain('金鱼')
  await guest('vyapi/common/collect', { tid: post })
  await guest('vyapi/com/postAdd', { thread_id: post, content: '我也养', to_reply_id: comment })
  const answer = (await guest('vyapi/com/postReply', { reply_id: comment })).data[0].id
  await founder('vyapi/common/doSupport', { model: 'post', row: answer })
  await founder('vyapi/com/postAdd', { thread_id: post, content: '秘 金鱼几条', to_reply_id: answer })
  // Has to follow the guest's collecting and commenting, which need the membership that ends here.
  await founder('vyapi/com/auditForumMember', { id: 100_009, is_move: 1, fid })

  const tellingCalls = (words: RegExp, uid?: number) =>
    callsThatTell(site, words, uid, [fid, post, post + 500_000, comment, 5, 12])
  // Asked first without a member, then as 12, whom the post mentions but who never joined. The
  // guest, 9, may still know the circle's name, so only 金鱼 is looked for there.
  expect(await tellingCalls(/水缸|金鱼/)).toEqual([])
  expect(await tellingCalls(/水缸|金鱼/, 12)).toEqual([])
  expect(await tellingCalls(/金鱼/, 9)).toEqual([])
  // The counter-check: the founder does find the words, so the empty lists above don't come from a
  // search that finds nothing anywhere.
  expect(await tellingCalls(/金鱼/, 5)).toContain('vyapi/common/search')
})

it('tells nobody else who has won a prize and where they live, nor of a circle that waits for its review', async () => {
  const { site, as } = freshSite()
  const winner = await as(1)
  await winner('loot/user/get_goods', { order_id: 5, user_name: '金鱼', user_address: '水缸' })
  // The first two words were just entered with the order. No call here creates the third, so it
  // must come from the seed.
  const words = /金鱼|水缸|清晨遛狗团/
  expect(await callsThatTell(site, words, 12, [5, 201])).toEqual([])
  // The same values, 5 and 201, do lead member 1 to the words, so the empty list for member 12
  // means something.
  expect(await callsThatTell(site, words, 1, [5, 201])).toEqual(
    expect.arrayContaining(['loot/user/get_order_info', 'vyapi/com/getcirclebyid']),
  )
})

it('keeps what a member has written when they leave, and nothing that tells who it was', async () => {
  const { site, as, send } = freshSite()
  const [leaving, friend] = [await as(5), await as(12)]
  // 金鱼 marks what points to the person. The post and the comment below go without it, since their
  // text is meant to stay.
  await leaving('vyapi/user/updateUserInfo', { nickname: '秘 金鱼' })
  await leaving('vyapi/user/editCard', { signature: '金鱼' })
  const post = await publish(leaving, '留给大家')
  await leaving('vyapi/com/postAdd', { thread_id: knownPosts.twoComments, content: '也留着', to_reply_id: 0 })
  await publish(friend, '大家好', { at_user: '5' })
  await friend('vyapi/user/follow', { uid: 5 })

  const phone = encipher('13800000005')
  // The code is read from the text of the answer; without six digits in it, match gives null and
  // the test fails right here.
  const [quick_verify] = (await leaving('vyapi/user/sendCancellationCode', { phone })).data.match(/\d{6}/)
  await leaving('vyapi/user/submitCancellation', { phone, quick_verify })
  expect((await send('vyapi/com/threadInfo', { thread_id: post })).data).toMatchObject({
    content: '留给大家',
    nameless_id: 1,
    user: { nickname: '匿名用户' },
  })
  // Member 12 is asked as well as a visitor, because the mention and the follow above could have
  // kept the name alive in that member's own lists.
  expect(await callsThatTell(site, /金鱼/, undefined, [5, post])).toEqual([])
  expect(await callsThatTell(site, /金鱼/, 12, [5, post])).toEqual([])
})

it('keeps whom a member has blocked from following them, and from their posts', async () => {
  const { as } = freshSite()
  const [member, other] = [await as(5), await as(9)]
  const post = await publish(member, '今天的面包')
  await other('vyapi/user/follow', { uid: 5 })
  // Asks anew at each call. Only the difference is compared, so the test doesn't depend on how
  // many fans the member starts with.
  const fans = async () => (await member('vyapi/user/infoGet')).data.fans
  const before = await fans()
  await member('vyapi/common/doBlack', { uid: 9 })
  expect(await fans()).toBe(before - 1)
  // The path is passed to expect as its message, so a failure names the call that still went
  // through.
  for (const [path, fields] of Object.entries({
    'vyapi/user/follow': { uid: 5 },
    'vyapi/com/postAdd': { thread_id: post, content: '又是我', to_reply_id: 0 },
    'vyapi/common/collect': { tid: post },
  }))
    expect(await other(path, fields), path).toMatchObject({ msg: 'error' })
})

it('leaves decisions to founders who are there, and takes them for those who never came', async () => {
  const { as } = freshSite()
  const [founder, other] = [await as(5), await as(9)]
  const fid = await found(founder, '早起的人', 1)
  const isIn = async (id: number) => (await other('vyapi/com/forumIndex', { fid: id })).data.forum.is_member
  for (const id of [fid, knownForums.workshop])
    await other('vyapi/com/applyJoinForum', { fid: id, reason: '我也是' })
  // Time passes only after both applications. Member 5 has been here, so that one still waits (0),
  // while the workshop's is accepted (1).
  later()
  expect([await isIn(fid), await isIn(knownForums.workshop)]).toEqual([0, 1])
})
