import { sendRequest } from '@/kit/network'
import { stream } from '@/kit/transfers'

/** What the AI service is asked to do: one of its flows by name, with what that needs. */
interface FlowCall {
  /** Address of the service. */
  site: string | undefined
  label: string
  params: Record<string, string | undefined>
}

interface FlowOptions {
  /** Gets every piece of the answer as it comes. */
  onProgress?: (piece: string) => void
  /**
   * Milliseconds until the first piece has to be there. Then the answer may take as long as it needs, unless the service
   * falls silent for as long again.
   */
  timeout?: number
}

const path = '/api/open/flow/run/invoke'
const headers = { 'Content-Type': 'application/json', Authorization: 'Bearer ' }

/** What the service says of a failure, and what that means. */
const failures = [
  { value: 'account has an overdue balance', message: '余额已不足 请先充值' },
  { value: 'API key format is incorrect', message: 'API密钥错误' },
]

function addressOf({ site, params }: FlowCall) {
  if (!site) throw new Error('baseUrl 不能为空')
  if (!Object.values(params).some(Boolean)) throw new Error('params参数不能全部为空！！！')
  return site.replace(/\/$/, '') + path
}

/** Gives whole lines, however the network has cut them; the last one may have no end. */
async function* linesOf(texts: AsyncIterable<string>) {
  let rest = ''
  for await (const text of texts) {
    const lines = (rest + text).split(/\r?\n/)
    rest = lines.pop() ?? ''
    yield* lines
  }
  yield rest
}

interface FlowEvent {
  msgType?: string
  data?: { content?: unknown; result?: { success?: unknown; error?: unknown } }
}

function eventOf(line: string): FlowEvent {
  const text = line.trim().replace(/^data:/i, '')
  try {
    return Object(JSON.parse(text))
  } catch {
    // A line without an event: a comment, an end mark, a sign that the line still holds.
    return {}
  }
}

/** The piece of the answer that a line brings, if any. Throws when a step of the flow has failed. */
function pieceOf(line: string) {
  const { msgType, data } = eventOf(line)
  if (msgType === 'llmStream' && typeof data?.content === 'string') return data.content
  if (msgType === 'node' && data?.result && [false, 0, '0', ''].includes(data.result.success as never)) {
    const error = String(data.result.error)
    const failure = failures.find(({ value }) => error.includes(value))
    throw new Error(JSON.stringify(failure ?? { value: 'default', message: '未知错误 请联系管理员' }))
  }
  return ''
}

const unreadable = (reason: string, answer: string) =>
  new Error(`最终结果解析失败: ${reason}，原始内容: ${answer}`)

/** Runs a flow and gives its answer as text. Rejects when the service fails, in whatever way. */
export async function invokeAiFlow(call: FlowCall, { onProgress, timeout = 30_000 }: FlowOptions = {}) {
  const url = addressOf(call)
  const { label, params } = call
  const limit = new AbortController()
  const giveUpLater = () => setTimeout(() => limit.abort(), timeout)
  let timer = giveUpLater()
  let answer = ''
  try {
    const texts = stream(url, {
      headers: { ...headers, Accept: 'text/event-stream' },
      data: { label, params, stream: true },
      signal: limit.signal,
    })
    for await (const line of linesOf(texts)) {
      const piece = pieceOf(line)
      answer += piece
      if (piece) onProgress?.(piece)
      if (!answer) continue
      // Any line tells that the service is still at work.
      clearTimeout(timer)
      timer = giveUpLater()
    }
  } catch (error) {
    if (limit.signal.aborted) throw new Error('请求超时，已中断')
    throw error instanceof TypeError ? new Error(`网络错误，无法完成请求: ${error.message}`) : error
  } finally {
    clearTimeout(timer)
  }
  if (!answer) throw unreadable('最终结果为空，无法解析', answer)
  return answer.trim()
}

/** Finds field names without quotes and commas after the last entry. It finds texts, too, so that these stay. */
const flaws = /"(?:\\.|[^"\\])*"|([a-z_]\w*)(?=\s*:)|,(?=\s*[\]}])/gi

/** Reads JSON from a language model, which may hold small mistakes, or be wrapped in a text as a whole. */
export function readDocument(text: string): unknown {
  const mended = text.replace(flaws, (found, name) => (name ? `"${name}"` : found === ',' ? '' : found))
  const document: unknown = JSON.parse(mended)
  return typeof document === 'string' ? readDocument(document) : document
}

/** For flows that answer with JSON. The caller has to check whether anything is missing. */
export async function invokeJsonFlow<Answer>(
  call: FlowCall,
  options?: FlowOptions,
): Promise<Partial<Answer>> {
  const answer = await invokeAiFlow(call, options)
  try {
    return Object(readDocument(answer))
  } catch (error) {
    throw unreadable(String(error), answer)
  }
}

/** For flows that answer in one piece. */
export async function invokePlainFlow<Answer>(call: FlowCall): Promise<Partial<Answer>> {
  const { label, params } = call
  const { statusCode, data } = await sendRequest({
    url: addressOf(call),
    method: 'POST',
    headers,
    data: { label, params },
  })
  if (statusCode !== 200) throw new Error(`请求失败，状态码: ${statusCode}`)
  return Object(Object(Object(data).data).result)
}
