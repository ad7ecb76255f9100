import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { mount } from '../../../test/mount'
import NumberRow from './NumberRow.vue'

test.each([
  ['15', '15', 15],
  ['3.999', '3.99', 3.99],
  ['1.2.3', '1.23', 1.23],
  ['12345', '9999', 9999],
  ['0', '0', 1],
  ['.', '.', 1],
  ['', '', 1],
])(
  'a price of 20 typed over with "%s" shows "%s", and is %d when the field is left',
  async (typed, shown, kept) => {
    const price = ref<number | undefined>(20)
    const bounds = { title: '数额', min: 1, max: 9999, decimals: 2 }
    mount({
      render: () =>
        h(NumberRow, {
          ...bounds,
          modelValue: price.value,
          'onUpdate:modelValue': now => (price.value = now),
        }),
    })
    const field = page.getByRole('textbox')
    await expect.element(field).toHaveValue('20')
    await userEvent.clear(field)
    if (typed) await userEvent.type(field, typed)
    await expect.element(field).toHaveValue(shown)
    await userEvent.tab()
    await expect.element(field).toHaveValue(String(kept))
    expect(price.value).toBe(kept)
  },
)
