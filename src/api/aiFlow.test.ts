/*
 * Runs the flow calls against a replaced `fetch`, so no network is needed. Answers are either byte
 * streams cut at chosen sizes, which test the reading of lines, pieces and JSON, or a stream that
 * the test writes to by hand under a fake clock, which tests the time limits. The last tests cover
 * answers in one piece and calls that must fail before any request.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { invokeAiFlow, invokeJsonFlow, invokePlainFlow } from './aiFlow'

const fetch = vi.fn<typeof globalThis.fetch>()
vi.stubGlobal('fetch', fetch)
// Runs after a failed test too, so a fake clock never reaches the next one.
afterEach(() => void vi.useRealTimers())

const call = { site: 'http://ai.test/', label: 'fanyi', params: { content: '你好' } }
const piece = (content: unknown) => `data: ${JSON.stringify({ msgType: 'llmStream', data: { content } })}`
const node = (result: object) => `data: ${JSON.stringify({ msgType: 'node', data: { result } })}`

/** The service answers with these bytes, cut into parts of a few. */
function answer(text: string, size = 7) {
  const bytes = new TextEncoder().encode(text)
  const body = new ReadableStream({
    start(controller) {
      // Cuts bytes, not characters: each of these Chinese characters takes three bytes in UTF-8,
      // so a size of 1 or 7 can split one between two parts.
      for (let at = 0; at < bytes.length; at += size) controller.enqueue(bytes.slice(at, at + size))
      controller.close()
    },
  })
  // Once only, as a body can be read a single time; each call needs its own answer.
  fetch.mockResolvedValueOnce(new Response(body))
}

// The last case is JSON within a JSON text. The first reading leaves the quoted whole alone and
// gives `{res: ["a, b: c",],}`; the second quotes `res` and drops both spare commas, but keeps the
// comma and colon inside the text.
test.each([
  [
    'lines and characters cut anywhere, the last line open',
    [piece('{"res":'), piece('"嗨"}')],
    { res: '嗨' },
  ],
  [
    'what is no piece',
    ['', ': alive', 'data:', 'data: {x}', node({ success: true }), piece('{}'), '[DONE]'],
    {},
  ],
  ['pieces without a text', [piece(''), piece(3), piece('{"res":1}')], { res: 1 }],
  ['a prefix in capitals, or none', [piece('{').replace('data', 'DATA'), piece('}').slice(5)], {}],
  ['a document with faults in a text', [piece(JSON.stringify('{res: ["a, b: c",],}'))], { res: ['a, b: c'] }],
])('reads %s', async (_, lines, expected) => {
  for (const end of ['\n', '\r\n']) {
    // 1 also parts "\r" from "\n"; 10,000 is longer than any of these answers, so it comes whole.
    for (const size of [1, 7, 10_000]) {
      answer(lines.join(end), size)
      expect(await invokeJsonFlow(call)).toEqual(expected)
    }
  }
})

// `toThrow` looks for a part of the message, which is enough here: a failed step throws JSON that
// holds the message, and the others add the reason or the answer.
test.each([
  [
    'a step that failed',
    [piece('a'), node({ success: 0, error: 'so the API key format is incorrect' })],
    'API密钥错误',
  ],
  ['a step that failed otherwise', [node({ success: '' })], '未知错误 请联系管理员'],
  ['no piece at all', [node({ success: true })], '最终结果为空'],
  ['half a document', [piece('{"res":')], '最终结果解析失败'],
])('fails after %s', async (_, lines, message) => {
  answer(lines.join('\n'))
  await expect(invokeJsonFlow(call)).rejects.toThrow(message)
})

test('a text may take its time, but the service must neither let the first piece wait nor fall silent', async () => {
  vi.useFakeTimers()
  let write: ReadableStreamDefaultController | undefined
  fetch.mockImplementation(async (_, { signal } = {}) => {
    const body = new ReadableStream({ start: controller => void (write = controller) })
    // The replaced `fetch` has to pass the abort on to the body itself, or the reader would wait
    // for ever.
    signal?.addEventListener('abort', () => write?.error(signal.reason))
    return new Response(body)
  })
  const send = (line: string) => write?.enqueue(new TextEncoder().encode(`${line}\n`))

  // The default limit is 30 s. A node brings no text, so the first limit runs on and ends at 30 s;
  // a piece at 1 s starts it again, and it ends at 31 s, just where the clock stops.
  for (const first of [node({ success: true }), piece('一')]) {
    // The expectation is attached before the clock moves, so that the rejection finds a handler
    // when it comes.
    const late = expect(invokeAiFlow(call)).rejects.toThrow('请求超时，已中断')
    await vi.advanceTimersByTimeAsync(1000)
    send(first)
    await vi.advanceTimersByTimeAsync(30_000)
    await late
  }

  const onProgress = vi.fn()
  const slow = invokeAiFlow(call, { onProgress })
  await vi.advanceTimersByTimeAsync(29_000)
  send(piece(' 一'))
  // After the first piece any line renews the limit, even a bare ":". The whole takes 116 s, yet
  // no gap reaches 30.
  for (const line of [':', node({ success: true }), ':']) {
    await vi.advanceTimersByTimeAsync(29_000)
    send(line)
  }
  expect(onProgress).toHaveBeenCalledWith(' 一')
  send(piece('二 '))
  write?.close()
  expect(await slow).toBe('一二')
})

test('an answer in one piece', async () => {
  fetch.mockResolvedValueOnce(Response.json({ data: { result: { res: 1 } } }))
  expect(await invokePlainFlow(call)).toEqual({ res: 1 })
  fetch.mockResolvedValueOnce(Response.json({}, { status: 502 }))
  await expect(invokePlainFlow(call)).rejects.toThrow('请求失败，状态码: 502')
})

test('asks for nothing without a text or a service', async () => {
  // Forgets the calls of earlier tests, which the last expectation would count otherwise.
  fetch.mockClear()
  await expect(invokeAiFlow({ ...call, params: { content: '', lang: undefined } })).rejects.toThrow(
    '全部为空',
  )
  await expect(invokeAiFlow({ ...call, site: undefined })).rejects.toThrow('baseUrl 不能为空')
  expect(fetch).not.toHaveBeenCalled()
})
