import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { ref } from 'vue'
import { dialogs, question } from '@/kit/dialogs'
import { back, prePage, topPage } from '@/kit/navigation'
import { mount } from '../../../../test/mount'
import type { CommentDraft } from './draft'
import KyvCommentReplyNav from './KyvCommentReplyNav.vue'
import type { MentionHost } from './useMentions'
import { withoutLast } from './withoutLast'

test('the picker above learns who is mentioned and says who else; a text ends at its limit', async () => {
  const draft = ref<CommentDraft>({
    value: '好'.repeat(139),
    nameLess: false,
    imgList: [],
    at_user: [{ uid: 7, nickname: '阿七' }],
    at_department: [],
  })
  mount(KyvCommentReplyNav, { draft: draft.value, post: {}, showAt: true })
  await page.getByRole('button', { name: '提醒谁看' }).click()
  await expect.poll(() => topPage.value?.route).toBe('packageE/publish/user-select')
  expect(topPage.value?.query.user).toBe(JSON.stringify(draft.value.at_user))
  prePage<MentionHost>()?.setMentions?.({
    at_user: [...draft.value.at_user, { uid: 8, nickname: '阿八' }],
    at_department: [{ id: 1, name: '内容部' }],
  })
  await back()
  await expect.element(page.getByText('阿八')).toBeVisible()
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
  const draft = ref<CommentDraft>({
    value: '湖',
    nameLess: false,
    imgList: [stored],
    at_user: [],
    at_department: [],
  })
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
