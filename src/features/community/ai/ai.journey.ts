/*
 * Walks through the AI's parts of the post page as a reader would: summary, suggested comments and
 * their retry buttons. In the first two tests the AI's first call fails.
 */
import { test } from 'vitest'
import { openApp, tap } from '../../../../test/openApp'

/**
 * One failure is enough to bring up the retry button, and the retry then gets a real answer.
 */
const fails = { path: 'api/open/flow/run/invoke', status: 500, times: 1 }

test('a summary that failed is tried again, and is there at once the next time', async () => {
  const { app, site } = await openApp('/packageA/post-page/post-page?id=1', {
    uid: 12,
    prepare: site => site.post('fault', fails),
  })
  await app.getByRole('button', { name: '点击生成摘要' }).click()
  await app.getByRole('button', { name: '啊哦，遇到点问题，点击重试' }).click()
  const summary = app.getByRole('complementary').getByText(/四年前的秋天.*不常下馆子/)
  await summary.waitFor()

  // Nine failures now stand ready, so after the reload the summary can only come from what the
  // phone has kept.
  await site.post('fault', { ...fails, times: 9 })
  await app.reload()
  await app.getByRole('button', { name: '点击生成摘要' }).click()
  await summary.waitFor()
})

test('nobody has commented yet: the AI suggests what to say', async () => {
  const { app } = await openApp('/packageA/post-page/post-page?id=32', {
    uid: 12,
    prepare: site => site.post('fault', fails),
  })
  // The AI is asked only when the reader has scrolled this far.
  await app.getByRole('heading', { name: 'AI评论建议' }).scrollIntoViewIfNeeded()
  await app.getByRole('button', { name: '啊哦，遇到点问题，点击重试' }).click()
  // The suggestion is tapped, not typed, and has to turn up in the article once it is sent.
  await tap(app, '写得真好，慢慢看完了')
  await tap(app, '发送')
  await app.getByRole('article').getByText('写得真好，慢慢看完了').waitFor()
})

test('the AI has a word for a questionnaire, whose text lies elsewhere', async () => {
  const { app } = await openApp('/packageA/post-page/post-page?id=15', { uid: 1 })
  await tap(app, '友善的评论是交流的起点')
  await app.getByRole('button', { name: '写得真好，慢慢看完了' }).waitFor()
})
