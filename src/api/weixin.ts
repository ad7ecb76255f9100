import type { WechatProof } from '@/kit/signIn'
import { type Nothing, post, send } from './call'
import type { LoginResult, Numeric } from './records'
import type { Flag, Id } from './reply'

// Login and binding

export const appWeixinLogin = post<WechatProof, LoginResult>('/vyapi/weixin/app_weixin_login', {
  yes: 'not-error',
})
/** With the code that WeChat's web page sends the member back with. */
export const weChatOauth = post<{ code: string; platform: string; invite_code: string }, LoginResult>(
  '/vyapi/Weixin/weChatOauth',
  { yes: 'not-error', request: { fixedHeaders: true } },
)
export const weixinVerify = send<{ phone: string }>('/vyapi/Weixin/Verify', { yes: 'either' })
/** `is_invite`: the account still wants an invite code. */
export const checkVerify = send<
  { phone: string; quick_verify: string; type: 'mobile' | 'email' },
  { is_invite?: Flag }
>('/vyapi/Weixin/checkVerify', { yes: 'either' })
/** Binds a phone to an outside account's login. */
export const weixinPhone = (phone: string, invite_code: string, type: Numeric = 1, model?: string) =>
  send<object, LoginResult | string>('/vyapi/Weixin/phone', {
    yes: 'not-error',
    request: { fixedHeaders: true },
  })({
    phone,
    invite_code,
    type,
    model,
  })
export const weixinAppWechatBind = send<WechatProof, { name: string }>('/vyapi/weixin/appWechatBind', {
  yes: 'either',
})
export const weChatBindDel = send('/vyapi/Weixin/weChatBindDel', { yes: 'either' })

// Live rooms

export interface LiveRoom {
  roomid: Id
  name: string
  anchor_name: string
  cover_img: string
  /** 101 live, 102 to come, 103 over with a replay, 107 hidden; any other is over. */
  live_status: Numeric
  /** Seconds since the epoch. */
  start_time?: number
  /** `url`: a page of the app. */
  goods?: { name: string; price: Numeric; cover_img: string; url: string }[]
}
export const getLiveInfo = post<Nothing, { room_info?: LiveRoom[] }>('vyapi/weixin/get_live_info', {
  yes: 'not-error',
  empty: {},
})
/** The action "get_replay" gives a room's replays. */
export const getLiveInfoTwo = (action: string, room_id: Id) =>
  post<object, { live_replay?: { media_url: string }[] }>('vyapi/weixin/get_live_info', {
    yes: 'not-error',
    empty: {},
  })({ action, room_id })
/** A room's poster; `params` is JSON, encoded for an address. `errcode` 300023: the room may not be shared. */
export const getSharedCode = (rommid: Id, params: string) =>
  post<object, { errcode?: Numeric; posterUrl?: string }>('vyapi/weixin/get_shared_code', {
    yes: 'not-error',
  })({ rommid, params })

// Adverts
