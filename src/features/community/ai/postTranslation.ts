import { type Language, translate } from './flows'

/** Takes the texts between the tags of an HTML text out of it and leaves numbered places for them. */
export function extractHtmlText(html: string) {
  const extractedContent: string[] = []
  const modifiedHtml = html.replace(/>([^<>]+)</g, (whole, run: string) => {
    const text = run.replaceAll('&nbsp;', '').trim().replace(/\s+/g, ' ')
    if (!text || text.includes('iframe')) return whole
    return `>{{HTML_CONTENT_${extractedContent.push(text) - 1}}}<`
  })
  return { modifiedHtml, extractedContent }
}

/** The same, with texts outside of all tags. */
export const extractTexts = (html: string) => extractHtmlText(`<div>${html}</div>`)

/** How long to wait for a text, in ms: the service is slow at times, and a long article has many texts. */
const longestWait = 900_000
const atOnce = 10

async function translateText(text: string, lang: Language) {
  try {
    const { res } = await translate({ content: JSON.stringify([text]), lang }, longestWait)
    return [res].flat()[0] || undefined
  } catch (error) {
    console.error('LLM 翻译请求失败', error)
  }
}

/**
 * The markup never leaves the app: each text is translated by itself, and one that fails stays as it was written;
 * then the translation isn't `whole`. Rejects when all of them fail.
 */
export async function translatePostHtml(html: string, lang: Language) {
  const { modifiedHtml, extractedContent: texts } = extractTexts(html)
  const translated: (string | undefined)[] = []
  let next = 0
  async function work() {
    for (let number = next++; number < texts.length; number = next++)
      translated[number] = await translateText(texts[number] ?? '', lang)
  }
  await Promise.all(Array.from({ length: atOnce }, work))
  if (texts.length && !translated.some(Boolean)) throw new Error('Nothing was translated')
  const place = /\{\{HTML_CONTENT_(\d+)\}\}/g
  return {
    translationRes: modifiedHtml.replace(place, (_, number) => translated[number] ?? texts[number] ?? ''),
    whole: translated.every(Boolean),
  }
}
