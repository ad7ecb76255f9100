import { get, list, type Nothing, post, send, stored } from './call'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'

export interface AdSlot {
  ad_slot: string
  /** The positions that it serves. */
  ad_type?: Numeric[]
  is_show: Flag
}
export const getUniAdList = get<Nothing, { data: AdSlot[] }>('/vyapi/user/getUniAdList', {
  yes: 'ok',
  empty: { data: [] },
})
export const addWatchAdvLog = send<{ id: Id; type: string }>('/vyapi/user/addWatchAdvLog', { yes: 'code' })
interface AdvertLink {
  /** A page, a tab or an outside address; empty: none. */
  url?: string
  /** "blank": an outside address is not opened. */
  target?: string
}
export interface Advert {
  id: Id
  /** Kind 1 is drawn from `pic`. */
  type?: Numeric
  pic?: string
  pic_350_150?: string
  /** 3 iOS, 4 Android; without a list everywhere. */
  platform?: Numeric[]
  link_url?: AdvertLink
  /** 1: `jump_id` is a post's id, 2: that of goods. A tap opens these rather than the link. */
  jump_page?: Numeric
  jump_id?: Id
}
export interface OpenAdvert {
  status?: Flag
  /** Seconds. */
  time?: Numeric
  cover?: string
  logo?: string
  url?: AdvertLink
}
/** Shown over the home tab; `show_rate` 0: once per installation. */
export interface TableAdvert {
  show_rate: Numeric
  cover?: string
  url?: AdvertLink
}
/** The adverts of one position. */
export const adv = stored<{ type: number }, Advert[]>('/vyapi/adv/adv', {
  ...list,
  cache: ({ type }) => ({ cacheTime: 600, uni: type }),
})
export const getOpenAdv = get<Nothing, OpenAdvert>('vyapi/adv/get_open_adv', { empty: {} })
export const getOpenList = post<{ platform: string; is_first?: Flag }, TableAdvert[]>(
  'vyapi/adv/get_open_list',
  list,
)
export const clickCensus = send<{ id: Id }>('vyapi/adv/click_census')
/** `id`: several joined with commas. */
export const exposureCensus = send<{ id: Id }>('/vyapi/adv/exposure_census')
