import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { mount } from '../../../test/mount'
import { told } from '../../../test/toasts'
import MixButton from './MixButton.vue'

test('what is being sent stays as it is, and the keyboard stays up; after the answer the member types on', async () => {
  let answer = () => {}
  const text = ref('20')
  const Form = defineComponent(
    () => () =>
      h('main', { 'data-area': '' }, [
        h('input', { value: text.value, onInput: (event: InputEvent) => (text.value = valueOf(event)) }),
        h('button', { onClick: () => (text.value = '支付宝') }, '支付宝'),
        h(MixButton, { onConfirm: () => new Promise<void>(resolve => (answer = resolve)) }),
      ]),
  )
  mount(Form)
  const field = page.getByRole('textbox')
  await page.getByText('提交').click()
  await userEvent.type(field, '35')
  await told('正在提交，请稍候')
  // Fast letters aren't swallowed in silence.
  await userEvent.keyboard('6')
  await told('正在提交，请稍候')
  expect(document.activeElement).toBe(field.element())
  await page.getByText('支付宝').click()
  await told('正在提交，请稍候')
  expect(text.value).toBe('20')
  answer()
  await expect.element(page.getByText('提交')).toBeEnabled()
  await userEvent.type(field, '5')
  expect(text.value).toBe('205')
})
const valueOf = ({ target }: Event) => (target instanceof HTMLInputElement ? target.value : '')
