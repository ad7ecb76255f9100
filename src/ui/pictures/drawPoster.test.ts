/*
 * Checks how breakLines fills and shortens lines, and that drawPoster still gives a picture of the
 * right size when one of its parts can't be loaded.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { drawPoster, breakLines } from './drawPoster'

/**
 * Letters above ÿ, "…" among them, take two columns, so a line of 10 holds five Chinese
 * characters.
 */
const columns = (text: string) => [...text].reduce((sum, letter) => sum + (letter > 'ÿ' ? 2 : 1), 0)

// "Lanting 社" just fits with 7 + 1 + 2 columns. In the last row the third line gives up a
// character, as four of them and "…" make 10.
test.each([
  ['', []],
  ['一二三四五六七', ['一二三四五', '六七']],
  ['我在 Lanting 社区', ['我在', 'Lanting 社', '区']],
  ['一二三四五，六《七》', ['一二三四', '五，六', '《七》']],
  ['abcdefghijklmno', ['abcdefghij', 'klmno']],
  ['一二三四五六七八九十一二三四五六', ['一二三四五', '六七八九十', '一二三四…']],
])('%s breaks into %j', (text, lines) => expect(breakLines(text, 10, 3, columns)).toEqual(lines))

test('a picture that cannot be read is left out of the poster', async () => {
  setActivePinia(createPinia())
  const box = { x: 0, y: 0, width: 40, height: 40 }
  const address = await drawPoster({
    width: 40,
    rows: [
      {
        parts: [
          { fill: '#00f', ...box },
          { pictures: ['http://nowhere.invalid/a.jpg'], ...box },
        ],
      },
      { parts: [{ qr: 'https://example.com', x: 0, y: 0, size: 40 }] },
    ],
  })
  const drawn = await createImageBitmap(await (await fetch(address)).blob())
  // Both rows are 40 high, taken from their parts, and each rpx is drawn as 2 pixels: 40 x 2 wide,
  // (40 + 40) x 2 high.
  expect([drawn.width, drawn.height]).toEqual([80, 160])
})
