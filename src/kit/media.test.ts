import { expect, test } from 'vitest'
import { question } from './dialogs'
import { chooseImages } from './media'

const chooser = () => document.querySelector<HTMLInputElement>('input[type=file]')
const touch = () => document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))

async function choose() {
  const picked = chooseImages()
  await expect.poll(() => question.value?.confirmText).toBe('选择图片')
  expect(chooser()).toBeNull()
  question.value?.answer(true)
  await expect.poll(chooser).not.toBeNull()
  return { picked }
}

test('whoever had to wait taps once more; a phone that does not say that nothing was picked lets them go on', async () => {
  const { picked } = await choose()
  const touches = setInterval(touch, 500)
  expect(await picked).toEqual([])
  clearInterval(touches)
  expect(chooser()).toBeNull()
})

test('a second tap on the way to the chooser leaves what is picked there', async () => {
  const { picked } = await choose()
  touch()
  await new Promise(resolve => setTimeout(resolve, 1200))
  const files = new DataTransfer()
  files.items.add(new File(['x'], '1.png', { type: 'image/png' }))
  const input = chooser()
  if (input) input.files = files.files
  input?.dispatchEvent(new Event('change'))
  expect(await picked).toHaveLength(1)
})
