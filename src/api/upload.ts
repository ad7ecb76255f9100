import { MemberGone } from '@/kit/members'
import { sendAsForm } from '@/kit/transfers'
import { judgeAnswer } from './habits'
import { hasReply, inOneForm } from './http'
import { watchLogin } from './loginWatch'
import type { Numeric } from './records'
import { brings, type Id, lostReply, type Reply } from './reply'
import { baseUrl } from './settings'
import { forAsker, tokenHeaders } from './session'

/**
 * One upload path a line, with the field without which nothing is stored. Like all calls these never fail; a refusal
 * says why in words.
 */
const upload =
  <Stored extends object>(path: string, proof: keyof Stored & string, more: Record<string, number> = {}) =>
  async (file: string, onProgress?: (percent: number) => void): Promise<Reply<Stored>> => {
    const url = baseUrl + path
    const checkLogin = watchLogin()
    try {
      const headers = tokenHeaders(url)
      const fields = { thumb_mode: 1, ...more }
      const response = await forAsker(() => sendAsForm({ url, file, fields, headers, onProgress }))
      if (!hasReply<Stored>(response)) throw response
      checkLogin(response.data)
      return judgeAnswer(inOneForm(response.data), { yes: brings(proof) })
    } catch (problem) {
      if (problem instanceof MemberGone) throw problem
      console.warn(path, problem)
      return lostReply
    }
  }

/** A picture in the back end's keeping: forms send the path. */
export interface StoredPicture {
  /** The id by which a member's card names the picture. */
  id?: Id
  path: string
  url?: string
}
export const uploadPicture = upload<StoredPicture>('vyapi/common/uploadPicture', 'path')
export const uploadGreetingPicture = upload<StoredPicture>('vyapi/common/uploadPicture', 'path', { bless: 1 })
export const uploadAudio = upload<{ file_id: Id; media_url: string }>(
  'commonapi/tencent/uploadAudio',
  'media_url',
)
export const uploadFile = upload<{ id: Id; name: string; size: Numeric }>(
  'commonapi/tencent/uploadFile',
  'id',
)
