import { invokeAiFlow, invokeJsonFlow, invokePlainFlow, readDocument } from '@/api/aiFlow'
import type { Id } from '@/api/reply'
import { useInit } from '@/store/init'

/** "Chinese" or "English", as the member has chosen. */
export type Language = string

const call = (label: string, params: Record<string, string | undefined>) => ({
  site: useInit().config.answer_help_site,
  label,
  params,
})

/** Comments that somebody might write about a text. */
export async function suggestComments(params: { content: string; title?: string }) {
  const { comment } = await invokeJsonFlow<{ comment: string[] }>(call('pinglun', params))
  if (!Array.isArray(comment) || !comment.length) throw new Error('No suggestions')
  return comment.map(String)
}

interface Translation {
  /** One text for each that was sent. */
  res: string | string[]
  title_result: string
}

/** `content` may be a list as JSON text. */
export const translate = (params: { content: string; title?: string; lang: Language }, timeout?: number) =>
  invokeJsonFlow<Translation>(call('fanyi', params), { timeout })

export const summarize = (params: { content: string; title: string }, onProgress: (piece: string) => void) =>
  invokeAiFlow(call('zhaiyao', params), { onProgress })

/** Paints a picture from words; gives its address. */
export async function paintPicture(prompt: string) {
  const { res } = await invokePlainFlow<{ res: { code: number; data?: string } }>(
    call('text-to-image', { prompt, size: '2k' }),
  )
  return res?.code === 200 ? res.data : undefined
}

/** Reads the titles in an answer: a JSON document, or a text with one title per line. */
export function titlesOf(answer: string): string[] {
  if (answer.startsWith('"')) return titlesOf(JSON.parse(answer) as string)
  if (!answer.startsWith('{')) return answer.split(/[\r\n]+/).filter(Boolean)
  const { title }: { title?: unknown } = Object(readDocument(answer))
  return Array.isArray(title) ? title.map(String) : []
}

/** Titles that fit a text, of up to `length` characters. */
export const suggestTitles = async (params: { content: string; length: string }) =>
  titlesOf(await invokeAiFlow(call('biaotituijian', params)))

interface Place {
  id: Id
  name: string
}

/** The forums and topics that suit a text best, out of those given as JSON texts. */
export async function suggestPlaces(params: {
  content: string
  title?: string
  forum: string
  topic: string
}) {
  const { forum, topic } = await invokeJsonFlow<{ forum: Place[]; topic: Place[] }>(call('bkht', params))
  return { forum: Array.isArray(forum) ? forum : [], topic: Array.isArray(topic) ? topic : [] }
}
