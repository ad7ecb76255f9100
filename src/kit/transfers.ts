import { isIos } from './device'
import { fileAt } from './files'
import { type NetworkRequest, parse, sendingFile } from './network'

interface Transfer {
  url: string
  headers?: Record<string, string>
  /** Whole numbers from 0 to 100. */
  onProgress?: (percent: number) => void
}

interface Upload extends Transfer {
  /** Local address. */
  file: string
  fields?: Record<string, string | number>
}

/** Sends one file as the form field "file"; resolves for every status, as `request` does. */
export async function sendAsForm({ file, fields = {}, ...transfer }: Upload) {
  const form = new FormData()
  for (const [key, value] of Object.entries(fields)) form.append(key, String(value))
  form.append('file', await fileAt(file))
  const sent = new XMLHttpRequest()
  sent.open('POST', transfer.url)
  await sendingFile(run(sent, sent.upload, 600_000, transfer, form))
  return { statusCode: sent.status, data: parse(sent.responseText) }
}

/**
 * Gives the local address of the fetched file; any status but 200 is a failure. Where a plain file server elsewhere
 * allows no headers, the browser doesn't ask for the file at all: then it comes without them.
 */
export async function downloadFile(transfer: Transfer): Promise<string> {
  const fetched = new XMLHttpRequest()
  fetched.open('GET', transfer.url)
  fetched.responseType = 'blob'
  let isAsked = false
  for (const sign of ['progress', 'timeout']) fetched.addEventListener(sign, () => (isAsked = true))
  try {
    await run(fetched, fetched, 60_000, transfer)
  } catch (problem) {
    if (isAsked || !transfer.headers) throw problem
    return downloadFile({ ...transfer, headers: undefined })
  }
  if (fetched.status !== 200) throw new Error(`下载失败 (${fetched.status})`)
  return URL.createObjectURL(fetched.response)
}

/** Keeps a fetched file among the phone's downloads. False on iPhones: they ask first, and tell by themselves. */
export function saveFile(address: string, name: string) {
  Object.assign(document.createElement('a'), { href: address, download: name }).click()
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
  return !isIos
}

/** `fetch` can't tell how much of a file has been sent. However long it takes, only a silence of `patience` ms ends it. */
function run(
  transfer: XMLHttpRequest,
  direction: XMLHttpRequestEventTarget,
  patience: number,
  { headers = {}, onProgress }: Transfer,
  body?: FormData,
) {
  for (const [name, value] of Object.entries(headers)) transfer.setRequestHeader(name, value)
  const start = performance.now()
  transfer.timeout = patience
  direction.onprogress = ({ lengthComputable, loaded, total }) => {
    // It counts from the start.
    transfer.timeout = performance.now() - start + patience
    if (lengthComputable) onProgress?.(Math.floor((100 * loaded) / total))
  }
  return new Promise<void>((resolve, reject) => {
    transfer.onload = () => resolve()
    transfer.onerror = () => reject(new Error('网络连接错误'))
    transfer.ontimeout = () => reject(new Error('网络连接超时'))
    transfer.send(body)
  })
}

/** The answer to a POST as it arrives, in texts of any length. Leaving the loop ends the request. */
export async function* stream(
  url: string,
  { headers, data, signal }: Pick<NetworkRequest, 'headers' | 'data'> & { signal: AbortSignal },
) {
  const response = await fetch(url, { method: 'POST', headers, body: JSON.stringify(data), signal })
  const reader = response.body?.pipeThrough(new TextDecoderStream()).getReader()
  try {
    for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) yield part.value
  } finally {
    await reader?.cancel()
  }
}
