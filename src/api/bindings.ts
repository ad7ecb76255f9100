import { get, type Nothing, post, send } from './call'
import type { Flag } from './reply'

/** Bound contacts as they may be shown, and enciphered as they are sent back. */
export interface BindInfo {
  phone: string
  email: string
  phone_enc: string
  email_enc: string
}
/** What is bound to the account; the rest may be missing. */
export const userBindInfo = post<Nothing, Partial<BindInfo>>('/vyapi/user/UserBindInfo', { empty: {} })
/** What is bound to the account that the stored token belongs to. */
export const isMobile = get<
  Nothing,
  { is_bind_phone: Flag; is_bind_email: Flag; is_need_code: Flag; is_bind_code?: Flag | boolean }
>('/vyapi/common/is_mobile', { request: { withoutDevice: true } })
/** Names the phone that the member's push messages go to. */
export const bindUserCid = send<{ cid: string }>('/commonapi/app_message/bind_user_cid')
