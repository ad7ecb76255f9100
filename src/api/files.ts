import { get, type Nothing, post } from './call'
import type { Numeric } from './records'
import { fieldOf, type Id } from './reply'

/** What the document service wants to know; `status` 0: there is no preview, `info` says why. */
interface DocumentAccess {
  status?: Numeric
  info?: string
  WebofficeURL?: string
  AccessToken?: string
}
/** The preview of an attachment: a web address, or a file in the document service. */
export const viewFile = get<{ id: Id; thread_id: Id }, DocumentAccess | string>(
  '/commonapi/ali_file/viewFile',
  {
    yes: said => said.msg === 'ok' || fieldOf(said, 'WebofficeURL') !== undefined,
    isText: true,
    empty: '',
  },
)
/** Allows an upload straight to the video service. */
export const createSignature = get<Nothing, { signature: string }>('/commonapi/Index/createSignature')
export const imageToBase64 = post<{ image_src: string }, string>('/commonapi/index/imageToBase64', {
  yes: 'ok',
  isText: true,
})
