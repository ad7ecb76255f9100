import { expect, test } from 'vitest'
import { question } from './dialogs'
import { chooseImages } from './media'

test('whoever had to wait taps once more; a phone that does not say that nothing was picked lets them go on', async () => {
  const picked = chooseImages()
  expect(question.value?.confirmText).toBe('选择图片')
  expect(document.querySelector('input[type=file]')).toBeNull()
  question.value?.answer(true)
  await expect.poll(() => document.querySelector('input[type=file]')).not.toBeNull()
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  expect(await picked).toEqual([])
  expect(document.querySelector('input[type=file]')).toBeNull()
})
