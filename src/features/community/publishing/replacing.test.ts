import { expect, test } from 'vitest'
import { ref } from 'vue'
import { threadInfo } from '@/api/posts'
import type { EditablePost } from '@/api/records'
import { isOk } from '@/api/reply'
import { dialogs, question } from '@/kit/dialogs'
import { useWritingUntilSent } from '@/store/keptWriting'
import { knownPosts } from '../../../../demo/seed/known'
import { logIn, tellSite } from '../../../../test/site'
import { mayReplace } from './replacing'
import { readersIn } from './readers'
import { type Writing, writingOf } from './writing'

/** An edit of a post that somebody has changed since the editor has opened. */
async function edit(
  elsewhere: (post: EditablePost) => Partial<EditablePost>,
  here: Partial<Writing>,
  thread_id: number = knownPosts.ownArticle,
) {
  await logIn(1)
  const reply = await threadInfo({ thread_id })
  if (!isOk(reply)) throw new Error('no post')
  const { writing, first, known, open } = useWritingUntilSent<Writing>()
  const kind = thread_id === knownPosts.ownArticle ? 1 : 11
  open(`edit ${thread_id}`, writingOf(reply.data, kind, false))
  if (!writing.value) throw new Error('no writing')
  Object.assign(writing.value, here)
  const data = { ...reply.data, ...elsewhere(reply.data) }
  await tellSite('fault', { path: 'vyapi/com/threadInfo', body: { code: 200, msg: 'ok', data } })
  return {
    writing: writing.value,
    first,
    known,
    follow: (record: Writing) => open(`edit ${thread_id}`, record),
  }
}

test('whoever wants the latest settings of a questionnaire gets them on the pages that have it open', async () => {
  const post = knownPosts.ownLimitedQuestionnaire
  const opened = await edit(
    ({ question }) => ({ question: question && { ...question, is_show: 1 } }),
    {},
    post,
  )
  const { survey } = opened.writing
  if (!survey) throw new Error('no questionnaire')
  survey.takesChanges = !survey.takesChanges
  const replacing = mayReplace(opened, ref(true))
  await expect.poll(() => question.value?.title).toBe('内容已在别处修改过')
  question.value?.answer('用最新内容')
  expect(await replacing).toBe(false)
  expect(survey.is_show).toBe(1)
})

test.each<[string, Parameters<typeof edit>[0], Partial<Writing>, boolean]>([
  ['a text that both have changed', () => ({ title: '那里' }), { title: '这里' }, true],
  ['another text than the one changed here', () => ({ title: '那里' }), { content: '这里' }, false],
  ['the same change twice', () => ({ look_jurisdiction: 1 }), { readers: readersIn('followers') }, false],
  [
    'the topic that it has made up',
    () => ({ topic: ['新话题'], oid: 999 }),
    { topic: { title: '新话题' } },
    false,
  ],
  [
    'goods that were sold meanwhile',
    ({ product_id }) => ({
      product_id: product_id?.map(([goods]) => (goods ? [{ ...goods, sales: 9 }] : [])),
    }),
    { goods: [] },
    false,
  ],
])('an edit may meet %s', async (_, elsewhere, here, isAsked) => {
  const opened = await edit(elsewhere, here)
  const replacing = mayReplace(opened, ref(true))
  if (isAsked) {
    await expect.poll(() => question.value?.title).toBe('内容已在别处修改过')
    question.value?.answer('用我的内容')
  }
  expect(await replacing).toBe(true)
  expect(opened.writing).toMatchObject(here)
})

test.each<[string, Partial<EditablePost>]>([
  ['was refused', {}],
  ['got no answer, but was taken', { is_close_comment: 0 }],
])('an edit that %s takes nothing back that was changed elsewhere since', async (_, taken) => {
  const opened = await edit(() => ({ ...taken, look_jurisdiction: 2 }), { closesComments: true })
  const { writing } = opened
  opened.known.value.sent = { closesComments: true }
  writing.title = '改了又改'
  // What was switched on by mistake is off again, also if it was taken.
  writing.closesComments = false
  expect(await mayReplace(opened, ref(true))).toBe(true)
  expect(writing).toMatchObject({
    title: '改了又改',
    closesComments: false,
    readers: { group: 'author' },
  })
})

test('whoever has left the editor is told of changes made elsewhere, not asked', async () => {
  const opened = await edit(() => ({ content: '那里' }), { content: '我这里' })
  expect(await mayReplace(opened, ref(false))).toBeFalsy()
  expect(question.value).toBeUndefined()
  expect(dialogs.toast?.text).toContain('还没有发出')
})
