import { expect, test } from 'vitest'
import { chooseImages } from './media'

test('a phone that does not say that nothing was picked lets its member go on', async () => {
  const picked = chooseImages()
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  expect(await picked).toEqual([])
  expect(document.querySelector('input[type=file]')).toBeNull()
})
