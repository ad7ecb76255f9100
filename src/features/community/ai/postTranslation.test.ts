/*
 * Checks that texts are taken out of the markup and that their translations return to the right
 * places, with a mock instead of the AI.
 */
import { expect, test, vi } from 'vitest'
import { translate } from './flows'
import { extractHtmlText, translatePostHtml } from './postTranslation'

// Vitest lifts this above the imports, so postTranslation gets the mock as well.
vi.mock('./flows', () => ({ translate: vi.fn() }))

test.each([
  [
    '<p>一</p><p class="a">二 &amp; <b>三</b></p>',
    ['一', '二 &amp;', '三'],
    '<p>0</p><p class="a">1<b>2</b></p>',
  ],
  ['<p>&nbsp; </p><p> a\n  b&nbsp;</p>', ['a b'], '<p>&nbsp; </p><p>0</p>'],
  ['<p>an iframe</p><p>a</p>', ['a'], '<p>an iframe</p><p>0</p>'],
  ['before<br>after', [], 'before<br>after'],
  ['', [], ''],
])('takes the texts out of %j', (html, texts, rest) => {
  const { modifiedHtml, extractedContent } = extractHtmlText(html)
  expect(extractedContent).toEqual(texts)
  // Shortens {{HTML_CONTENT_1}} to 1. One digit will do, since no case has more than three texts.
  expect(modifiedHtml.replace(/{{HTML_CONTENT_(\d)}}/g, '$1')).toBe(rest)
})

test('translations return to their places, ten at a time; what fails stays as it was written', async () => {
  let running = 0
  let most = 0
  vi.mocked(translate).mockImplementation(async ({ content, lang }) => {
    most = Math.max(most, ++running)
    const text = JSON.parse(content)[0]
    // Waits of 0, 1 or 2 ms let answers overtake each other, so a result stored by arrival would
    // land in the wrong place.
    await new Promise(resolve => setTimeout(resolve, Number(text) % 3))
    running--
    if (text === '7') throw new Error('busy')
    // Text 7 rejects and text 8 answers without res: both count as failed and keep their original.
    return text === '8' ? {} : { res: [`${lang} ${text}`] }
  })
  const numbers = Array.from({ length: 25 }, (_, number) => number)
  const { translationRes, whole } = await translatePostHtml(numbers.join('<br>'), 'English')
  const expected = numbers.map(number => (number === 7 || number === 8 ? number : `English ${number}`))
  expect(translationRes).toBe(`<div>${expected.join('<br>')}</div>`)
  expect(whole).toBe(false)
  expect(most).toBe(10)

  vi.mocked(translate).mockRejectedValue(new Error('busy'))
  await expect(translatePostHtml('<p>a</p>', 'English')).rejects.toThrow()
})
