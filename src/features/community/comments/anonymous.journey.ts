/*
 * Checks in the browser that what members publish without a name stays unnamed for others: posts,
 * comments, questions, questionnaires and the answers to them. A test opens an app for each member
 * or phone and hands `site` on to the later ones, so that they all work on the same data.
 * `openForOthers` looks at the result through another member's eyes, while the calls that the site
 * has recorded show what was really sent. Within a test the order matters, because later steps use
 * the post that earlier ones have made.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { type DemoSite, frontPage, openApp, says, tap } from '../../../../test/openApp'

const name = '林间小鹿'
const postPage = (id: unknown) => `/packageA/post-page/post-page?id=${String(id)}`
/**
 * Undefined until the address carries an id. The tests therefore poll it after opening a post, or
 * `postPage` would build a route with "id=undefined".
 */
const idIn = (app: Page) => /[?&]id=(\d+)/.exec(app.url())?.[1]

/** A page as another member finds it: what stands there names nobody, and leads to no card. */
async function openForOthers(route: string, on: DemoSite, text: string) {
  const { app } = await openApp(route, { uid: 4, on })
  const written = frontPage(app).getByRole('article').filter({ hasText: text }).first()
  // `count` does not wait. Without this line the two checks below would find 0 on a page that is
  // still loading, and pass without having looked at anything.
  await written.waitFor()
  expect(await written.getByText(name).count()).toBe(0)
  expect(await written.getByRole('button', { name: '头像' }).count()).toBe(0)
  return app
}

/** Writes a comment in the box that a button of the page opens. */
async function say(app: Page, opener: string, text: string, button = '发送') {
  // `exact` keeps a short name such as "回复" from also matching longer names that contain it.
  await tap(app, frontPage(app).getByRole('button', { name: opener, exact: true }).first())
  await app.getByRole('textbox', { name: '评论' }).fill(text)
  await tap(app, button)
}

async function hideName(app: Page) {
  await tap(app, '户外徒步')
  await tap(app, '更多设置')
  await app.getByRole('switch', { name: '匿名发布' }).check()
  // Goes back from the settings to the form, where the callers carry on with the draft or the
  // publishing.
  await app.goBack()
}

test('a post stays unnamed: as a draft, when corrected, and with what its author adds', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  await app.getByPlaceholder('分享这一刻的想法').fill('有些话不想署名')
  await hideName(app)
  await tap(app, '草稿箱')
  await tap(app, '保存当前内容到草稿箱')
  await says(app, '保存草稿成功')

  // On another phone.
  const { app: author } = await openApp('/packageB/draft/draft', { uid: 1, on: site })
  await tap(author, author.getByRole('tab', { name: '动态' }))
  await tap(author, author.getByText('有些话不想署名'))
  await tap(author, '发 布')
  // "不想署名" is part of both the first text and the corrected one, so this locator finds the card
  // before and after the correction.
  const card = author.getByRole('article').filter({ hasText: '不想署名' })
  await tap(author, card.getByRole('button', { name: '更多' }))
  await tap(author, author.getByText('编辑', { exact: true }))
  await author.getByPlaceholder('分享这一刻的想法').fill('有些话还是不想署名')
  await tap(author, '重新发布')
  await tap(author, card.getByText('有些话还是不想署名'))
  // The address changes only some time after the tap, so wait for the id before using it.
  await expect.poll(() => idIn(author)).toBeTruthy()
  const post = postPage(idIn(author))

  const other = await openForOthers(post, site, '有些话还是不想署名')
  await say(other, '友善的评论是交流的起点', '说得好')
  await says(other, '评论成功')
  await tap(other, other.getByRole('button', { name: '更多操作' }).first())
  await tap(other, other.getByText('举报', { exact: true }))
  await other.getByText('请选择你要举报的类型').waitFor()
  // An address with the uid of the reported member would tell who wrote the nameless post.
  expect(other.url()).not.toContain('uid')

  const { app: notices } = await openApp('/user/message/comments', { uid: 1, on: site })
  await say(notices, '回复', '谢谢你')
  await says(notices, '评论成功')
  await openForOthers(post, site, '谢谢你')

  // Once comments want names, nothing goes out before the author has agreed.
  await author.reload()
  await tap(author, author.getByRole('button', { name: '更多操作' }).first())
  await tap(author, author.getByText('评论设置', { exact: true }))
  await tap(author, author.getByText('关闭匿名评论', { exact: true }))
  // Anonymous comments have just been closed, so the app has to ask before it sends. Cancelling
  // must leave the reply unsent.
  await say(notices, '回复', '再说一句')
  await notices.getByText('这里不能匿名').waitFor()
  await tap(notices, '取消')
  const sent = await site.calls('vyapi/com/postAdd')
  // Exactly two calls, both nameless. The cancelled "再说一句" would be a third one if it had slipped
  // out.
  expect(sent.map(({ content, is_nameless }) => [content, is_nameless])).toEqual([
    ['说得好', 1],
    ['谢谢你', 1],
  ])
})

test('whoever asks without a name adds to the question without one, and is asked before it shows', async () => {
  const { app, site } = await openApp('/packageE/publish/quiz', { uid: 1 })
  await app.getByPlaceholder('请输入标题').fill('有人怕黑吗')
  await app.getByPlaceholder('具体描述').fill('夜里不敢关灯')
  await hideName(app)
  await tap(app, '发布')
  await tap(app, app.getByRole('article').getByText('有人怕黑吗'))
  await expect.poll(() => idIn(app)).toBeTruthy()
  const question = postPage(idIn(app))

  const other = await openForOthers(question, site, '有人怕黑吗')
  await say(other, '我来回答', '我也怕', '回答')
  await says(other, '回答成功')

  // The question was opened before the answer came, so it is loaded again to show "我也怕", which the
  // second "追问" below replies to.
  await app.reload()
  await say(app, '问题补充', '已经三十岁了', '追问')
  await says(app, '补充成功')
  await say(app, '追问', '那你怎么睡', '追问')
  await app.getByText('这里不能匿名').waitFor()
  await tap(app, '取消')
  // The answer "我也怕" and the addition "已经三十岁了" make two. The cancelled "那你怎么睡" must not count.
  expect(await site.calls('vyapi/com/postAdd')).toHaveLength(2)
  await openForOthers(question, site, '已经三十岁了')
})

test('a questionnaire and the answers to it stay unnamed when they are corrected on another phone', async () => {
  const { app, site } = await openApp('/packageE/publish/questionnaire/questionnaire', { uid: 1 })
  const page = frontPage(app)
  await page.getByPlaceholder('请输入标题').fill('你几点睡')
  await page.getByPlaceholder('请输入描述').fill('只是好奇')
  await tap(app, '户外徒步')
  await tap(app, '下一步')
  await tap(app, '问答题')
  await page.getByPlaceholder('请输入题目').fill('几点')
  await tap(app, '确认')
  await page.getByText('几点', { exact: false }).first().waitFor()
  await tap(app, '下一步')
  await page.getByRole('switch', { name: '匿名发布问卷' }).check()
  await tap(app, '发布')
  await tap(app, app.getByRole('article').getByText('你几点睡'))
  await expect.poll(() => idIn(app)).toBeTruthy()
  await openForOthers(postPage(idIn(app)), site, '你几点睡')

  const filling = '/packageB/question/questionnaire?id=301'
  const { app: first } = await openApp(filling, { uid: 1, on: site })
  await first.getByLabel('夜跑').check()
  await first.getByLabel('周六白天').check()
  await first.getByLabel('匿名提交').check()
  await tap(first, '确认提交')
  await first.getByText('我的提交结果').waitFor()
  // Nobody ticks "匿名提交" on this second phone. The second 1 expected below can thus only come from
  // the earlier submission being respected.
  const { app: second } = await openApp(`${filling}&edit=true`, { uid: 1, on: site })
  await second.getByLabel('换书市集').check()
  await tap(second, '确认提交')
  await second.getByText('我的提交结果').waitFor()
  const answers = await site.calls('vyapi/question/answerProblem')
  expect(answers.map(({ is_anonymous }) => is_anonymous)).toEqual([1, 1])
})

test('whoever comments by name on their own nameless post is not given away by the list of the author', async () => {
  const { app, site } = await openApp(postPage(23), { uid: 18 })
  await tap(app, frontPage(app).getByRole('button', { name: '友善的评论是交流的起点', exact: true }).first())
  await app.getByRole('textbox', { name: '评论' }).fill('路过，说得真好')
  await app.getByLabel('匿名评论').uncheck()
  await tap(app, '发送')
  await says(app, '评论成功')

  const { app: other } = await openApp(postPage(23), { uid: 9, on: site })
  const comment = other.getByText('路过，说得真好')
  // The comment has to be seen first: waiting for "detached" succeeds at once when an element was
  // never there.
  await comment.waitFor()
  await tap(other, other.getByRole('tab', { name: '只看楼主' }))
  // The comment bears a name and the post does not. If it stayed in the list of the author's
  // comments, it would reveal who wrote the post.
  await comment.waitFor({ state: 'detached' })
})
