import { edit, list, type Nothing, post, send, stored, withId } from './call'
import type { FeedLook, Numeric, PostRecord } from './records'
import type { Flag, Id } from './reply'

export interface NavItem {
  id: Id
  name?: string
  icon?: string
  link_url?: { url?: string }
  sort?: Numeric
}
/** The channels that every site has. It makes all others itself. */
export const channelIds = { follow: 1, recommend: 2, forum: 3, topic: 4 }

export interface ChannelRecord {
  id: Id
  title: string
  /** "weixinzhibo": live rooms. */
  sign?: string
  /** Opens first. */
  is_index?: Flag
  /** Pulling down brings posts picked at random. */
  recommend_open?: Flag
  /** Opening the channel brings them, too. */
  recommend_first_open?: Flag
  /** The member can neither move nor remove it. */
  fixed?: Flag
}
/** `tid`: the post that tells more. */
export interface Announcement {
  title: string
  tid: Id
}
export interface HomeIndex {
  hot_search?: { title: string }[]
  nav?: NavItem[]
  channel_list: ChannelRecord[]
  index_top?: PostRecord[]
  announce?: Announcement[]
}
export const pageIndex = stored<Nothing, HomeIndex>('/vyapi/common/pageIndex', {
  method: 'GET',
  cache: () => ({ cacheTime: 3600 }),
})
/** The icons of another place: 3 the mall, 5 the school. The first one's `type` 6 makes them a strip of pictures. */
export const nav = post<{ type: number }, (NavItem & { type?: Numeric })[]>('/vyapi/common/nav', list)
/** Counts a tap on one of the home tab's icons. */
export const navClick = send<{ id: Id }>('vyapi/common/nav_click')
export const channelConfig = post<Nothing, { recommend_at: Flag }>('/vyapi/Channel/config')
export const allChannelList = post<Nothing, ChannelRecord[] | Record<string, ChannelRecord>>(
  '/vyapi/Channel/allChannelList',
  { empty: {} },
)
/** The channels on the member's home tab, in their order. */
export const showChannelList = post<Nothing, ChannelRecord[]>('/vyapi/Channel/showChannelList', list)
/** `channel_ids`: in their order, joined with commas. */
export const setMyChannel = edit<{ channel_ids: string }>('/vyapi/Channel/setMyChannel', {
  drops: () => pageIndex.forget(),
})
/** The first channels of a new member. */
export const setMyChannelTwo = send<{ channel_ids: string }>('/vyapi/Channel/setMyChannel', {
  drops: () => pageIndex.forget(),
  always: { type: 'register' },
})
/** Channels that new members may want. */
export const recommendedChannels = post<Nothing, Pick<ChannelRecord, 'id' | 'title'>[]>(
  '/vyapi/Channel/recommend',
  list,
)
/** A channel to which the member may recommend posts. */
export interface OpenChannel {
  id: Id
  title: string
  /** The member administers it: nobody reviews what they recommend. */
  is_admin?: Flag
  post_audit?: Flag
  /** Which posts the channel takes. */
  post_intor?: string
}
export const canRecommendList = post<Nothing, OpenChannel[]>('/vyapi/Channel/canRecommendList', list)
export const doRecommend = send<{ channel_id: Id; thread_id: Id }>('/vyapi/Channel/doRecommend')
export interface ChannelFeedPage extends FeedLook {
  thread_list?: PostRecord[]
  /** Picked at random. */
  rand_thread_list?: PostRecord[]
  has_more?: Flag
}
/** `is_refresh` 1 gives random posts only. */
export const getChannelDataList = post<
  { channel_id: Id; page?: number; is_refresh?: Flag; is_detail?: Flag },
  ChannelFeedPage
>('/vyapi/Channel/getChannelDataList', { empty: {} })
/** When no record comes, the post no longer exists. */
export const getChannelThreadDetail = post<{ id: Id }, PostRecord>('/vyapi/Channel/getChannelThreadDetail', {
  complete: withId,
})
