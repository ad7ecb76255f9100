import type { Paths } from '../call'
import { photo } from '../pictures'

/** The service fails for texts that contain this, so that the failure can be tried. */
const failing = '请让它失败'

type Flow = (params: Record<string, string>) => unknown

/** Nothing here understands a text: these suit any. */
const comments = ['写得真好，慢慢看完了', '我也有过一模一样的瞬间', '谢谢你把它记下来']

/** The texts in a call: articles come as a JSON list of paragraphs. */
function textsOf(content = ''): string[] {
  if (!content.startsWith('[')) return [content]
  const texts: unknown = JSON.parse(content)
  return Array.isArray(texts) ? texts.map(String) : []
}

const sentences = (text: string) => text.replace(/<[^>]+>/g, ' ').match(/[^。！？\n]+[。！？]?/g) ?? []

/** There is no language model here: a translation is the text with a mark in front. */
const translate = (text: string, lang?: string) =>
  text ? `[${lang === 'Chinese' ? '中' : 'EN'}] ${text}` : ''

const flows: Record<string, Flow> = {
  pinglun: () => ({ comment: comments }),
  fanyi: ({ content = '', title, lang }) => ({
    res: content.startsWith('[')
      ? textsOf(content).map(text => translate(text, lang))
      : translate(content, lang),
    ...(title && { title_result: translate(title, lang) }),
  }),
  zhaiyao: ({ content = '' }) => {
    const paragraphs = content.split(/<\/(?:p|li|h\d)>/).map(paragraph => sentences(paragraph)[0]?.trim())
    return paragraphs
      .filter(opening => (opening?.length ?? 0) > 12)
      .slice(0, 4)
      .join('')
  },
  biaotituijian: ({ content = '', length }) => ({
    title: sentences(textsOf(content).join('\n'))
      .slice(0, 3)
      .map(sentence => sentence.trim().slice(0, Number(length) || 30)),
  }),
  bkht: ({ forum = '[]', topic = '[]' }) => ({
    forum: (JSON.parse(forum) as unknown[]).slice(0, 2),
    topic: (JSON.parse(topic) as unknown[]).slice(0, 2),
  }),
}

const line = (msgType: string, data: object) => `data: ${JSON.stringify({ msgType, data })}`

/**
 * The answer as the flow service streams it: one event per line, cut anywhere, even inside a character, with the
 * last line left open.
 */
function stream(answer: string) {
  const pieces = answer.match(/[^]{1,6}/g) ?? []
  const lines = [
    line('node', { result: { success: true } }),
    ': keep-alive',
    ...pieces.map(content => line('llmStream', { content })),
  ]
  const bytes = new TextEncoder().encode(lines.join('\r\n'))
  const size = Math.max(97, Math.ceil(bytes.length / 40))
  let sent = 0
  return new ReadableStream<Uint8Array>({
    async pull(controller) {
      await new Promise(done => setTimeout(done, 25))
      controller.enqueue(bytes.slice(sent, (sent += size)))
      if (sent >= bytes.length) controller.close()
    },
  })
}

const events = (body: ReadableStream | string) =>
  new Response(body, { headers: { 'Content-Type': 'text/event-stream;charset=UTF-8' } })

/** The AI service that the site configuration names in `answer_help_site`. */
export const flow: Paths = {
  'api/open/flow/run/invoke': ({ fields }) => {
    const params = Object(fields.params) as Record<string, string>
    const fails = JSON.stringify(params).includes(failing)
    if (fields.label === 'text-to-image') {
      const picture = photo('fields', 1024, 1024, (String(params.prompt).length % 20) + 1)
      return { data: { result: { res: fails ? { code: 500 } : { code: 200, data: picture } } } }
    }
    const run = flows[String(fields.label)]
    if (!run || fails)
      return events(line('node', { result: { success: false, error: 'API key format is incorrect' } }))
    const answer = run(params)
    return events(stream(typeof answer === 'string' ? answer : JSON.stringify(answer)))
  },
}
