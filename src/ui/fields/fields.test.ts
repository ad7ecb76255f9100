import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { mount } from '../../../test/mount'
import { readPhone } from './accountRules'
import TextField from './TextField.vue'
import DigitsField from './DigitsField.vue'

test('a field shows exactly what it gives, and the cursor stays where the member types', async () => {
  const text = ref('')
  // The field takes all attributes of an input, which makes its own type too much for the compiler.
  const textField: object = TextField
  mount(() =>
    h(textField, {
      label: '手机号',
      modelValue: text.value,
      clean: readPhone,
      'onUpdate:modelValue': (now: string) => (text.value = now),
    }),
  )
  const field = page.getByRole('textbox')
  await userEvent.type(field, '138 0000 00012')
  await expect.element(field).toHaveValue('13800000001')
  expect(text.value).toBe('13800000001')

  await userEvent.keyboard('{Backspace}{Home}{ArrowRight}-9')
  await expect.element(field).toHaveValue('19380000000')
  expect(text.value).toBe('19380000000')
  await userEvent.keyboard('{Backspace}')
  await expect.element(field).toHaveValue('1380000000')
})

test('a code is told whenever its last digit is typed', async () => {
  const onFinish = vi.fn()
  mount(DigitsField, { onFinish })
  await userEvent.keyboard('12a3456')
  expect(onFinish.mock.calls).toEqual([['123456']])
  await userEvent.keyboard('{Backspace}78')
  expect(onFinish.mock.calls).toEqual([['123456'], ['123457']])
})
