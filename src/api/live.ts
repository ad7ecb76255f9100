import { type Nothing, post } from './call'
import type { Numeric } from './records'
import type { Id } from './reply'

export interface LiveRoom {
  roomid: Id
  name: string
  anchor_name?: string
  cover_img?: string
  /** 101 live, 102 to come, 103 over with a replay, 107 hidden; any other is over. */
  live_status: Numeric
  /** Seconds since the epoch. */
  start_time?: Numeric
  /** `url`: a page of the app. */
  goods?: { name: string; price: Numeric; cover_img: string; url: string }[]
}
export const getLiveInfo = post<Nothing, { room_info?: LiveRoom[] }>('vyapi/weixin/get_live_info', {
  empty: {},
})
export const getReplays = post<{ room_id: Id }, { live_replay?: { media_url: string }[] }>(
  'vyapi/weixin/get_live_info',
  { empty: {}, always: { action: 'get_replay' } },
)
