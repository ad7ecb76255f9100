/*
 * Tries the clean function that form items with the field rztx get.
 */
import { expect, test } from 'vitest'
import { dialogs } from '@/kit/dialogs'
import { toFormItem } from './application'

test('the title beside a name has letters alone; what else was typed goes with a word', () => {
  const { clean } = toFormItem({ field: 'rztx', name: '认证名称', form_type: 'text' })
  expect(clean?.('高级语文老师')).toBe('高级语文老师')
  expect(dialogs.toast).toBeUndefined()
  // The space, the 1 and 号 go; the nine characters left are cut to eight.
  expect(clean?.('高级 Teacher1号')).toBe('高级Teache')
  expect(dialogs.toast?.text).toBe('请输入中文或者英文！')
})
