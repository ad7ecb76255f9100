import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { ref } from 'vue'
import { dialogs, question } from '@/kit/dialogs'
import { mount } from '../../../../test/mount'
import { type CommentDraft, emptyComment } from './draft'
import KyvCommentReplyNav from './KyvCommentReplyNav.vue'
import { withoutLast } from './withoutLast'

test('a mention can be taken out of a comment, and a text ends at its limit', async () => {
  const draft = ref<CommentDraft>({
    ...emptyComment(''),
    value: '好'.repeat(139),
    at_user: [
      { uid: 7, nickname: '阿七' },
      { uid: 8, nickname: '阿八' },
    ],
  })
  mount(KyvCommentReplyNav, { draft: draft.value, post: {} })
  await page.getByRole('listitem').filter({ hasText: '阿七' }).getByRole('button').click()
  expect(draft.value.at_user.map(({ uid }) => uid)).toEqual([8])

  await userEvent.type(page.getByRole('textbox'), '的的')
  expect(draft.value.value).toHaveLength(140)
  expect(dialogs.toast?.text).toBe('评论最多输入140字')
})

test('a picture can be taken out of a comment, and the box stays open', async () => {
  const stored = {
    src: { path: '/public/upload/lake-1-400x300.jpg' },
    filePath: '/public/upload/lake-1-400x300.jpg',
  }
  const draft = ref<CommentDraft>({ ...emptyComment(''), value: '湖', imgList: [stored] })
  mount(KyvCommentReplyNav, { draft: draft.value, post: {} })
  await page.getByRole('button', { name: '删除图片' }).click()
  await expect.poll(() => question.value).toBeDefined()
  question.value?.answer(true)
  await expect.poll(() => draft.value.imgList).toEqual([])
  await expect.element(page.getByRole('dialog', { name: '写评论' })).toBeVisible()
})

test.each([
  ['好[心动]', '好'],
  ['[好]', '[好'],
  ['好👨‍👩‍👧', '好'],
  ['👍🏽👍🏽', '👍🏽'],
  ['🇨🇳🇨🇳', '🇨🇳'],
  ['', ''],
])('the delete key of the emoji panel makes %j %j', (text, rest) => expect(withoutLast(text)).toBe(rest))
