import { invokeAiFlow, invokeJsonFlow, invokePlainFlow } from '@/api/aiFlow'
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
  /** As many texts as were sent. */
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
