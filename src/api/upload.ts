import { uploadFile } from '@/kit/network'
import { hasReply } from './http'
import { watchLogin } from './loginWatch'
import type { Reply } from './reply'
import { baseUrl } from './settings'
import { tokenHeaders } from './tokens'

/** Sends a picked file to one of the back end's upload paths; rejects when no good HTTP answer came. */
export async function upload<Data>(
  path: string,
  file: string,
  onProgress?: (percent: number) => void,
): Promise<Reply<Data>> {
  const url = baseUrl + path
  const checkLogin = watchLogin()
  const response = await uploadFile({
    url,
    file,
    fields: { thumb_mode: 1 },
    headers: tokenHeaders(url),
    onProgress,
  })
  if (!hasReply<Data>(response)) throw response
  checkLogin(response.data)
  return response.data
}
