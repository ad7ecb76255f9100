import { get, type Nothing, post, send, withId } from './call'
import type { CircleRecord } from './com'
import type { ChannelRecord } from './common'
import type { ForumAccessRecord, LoginResult, Numeric, PostRecord } from './records'
import type { Flag, Id } from './reply'
import { removeApiCache } from './storageCache'

// Path groups of `/vyapi` with only a few calls; the larger ones have files of their own.

export const channelConfig = post<Nothing, { recommend_at: Flag }>('/vyapi/Channel/config')
export const allChannelList = post<Nothing, ChannelRecord[] | Record<string, ChannelRecord>>(
  '/vyapi/Channel/allChannelList',
)
/** Those on the member's home tab, in their order. */
export const showChannelList = post<Nothing, ChannelRecord[]>('/vyapi/Channel/showChannelList', { empty: [] })
/** `channel_ids`: in their order, joined with commas. */
export const setMyChannel = send<{ channel_ids: string; type?: 'register' }>('/vyapi/Channel/setMyChannel', {
  yes: 'not-error',
  drops: () => removeApiCache('/vyapi/common/pageIndex'),
})
/** Channels that new members may want. */
export const recommendedChannels = post<Nothing, Pick<ChannelRecord, 'id' | 'title'>[]>(
  '/vyapi/Channel/recommend',
  { empty: [] },
)

/** A channel to which the member may recommend posts. */
export interface OpenChannel {
  id: Id
  title: string
  /** The member administers it: nobody reviews what they recommend. */
  is_admin?: Flag
  post_audit?: Flag
  /** What it takes. */
  post_intor?: string
}
export const canRecommendList = post<Nothing, OpenChannel[]>('/vyapi/Channel/canRecommendList', { empty: [] })
export const doRecommend = send<{ channel_id: Id; thread_id: Id }>('/vyapi/Channel/doRecommend', {
  yes: 'not-error',
})

export interface ChannelFeedPage {
  thread_list: PostRecord[]
  /** Picked at random. */
  rand_thread_list?: PostRecord[]
  has_more: Flag
  /** 2: in two columns. */
  information_flow_show?: Numeric
  /** 2: videos open in the immersive viewer. */
  video_show_pattern?: Numeric
  /** 1: covers of videos move, on Wi-Fi. */
  video_animated_cover?: Numeric
  row?: number
  count?: number
  /** Minutes from which on a video plays only once in the immersive viewer. */
  immersion_show_time?: Numeric
}
/** `is_refresh` 1 gives random posts only. */
export const getChannelDataList = post<
  { channel_id: Id; page?: number; is_refresh?: Flag; is_detail?: Flag },
  ChannelFeedPage
>('/vyapi/Channel/getChannelDataList', { yes: 'not-error' })
/** Without a record the post no longer exists. */
export const getChannelThreadDetail = post<{ id: Id }, PostRecord>('/vyapi/Channel/getChannelThreadDetail', {
  complete: withId,
})
export const csrfGetToken = post<Nothing, { csrf_token: string }>('/vyapi/csrf/getToken')
export const ucardForumList = post<{ uid?: Id; page?: number }, { list: CircleRecord[] }>(
  '/vyapi/ucard/forumList',
  {
    defaults: { uid: 0 },
  },
)

// Forums

/** What somebody pays for a paid forum, or has paid. */
export interface ForumPayStatus {
  /** Has paid. */
  is_user?: Flag | boolean
  /** May join without paying. */
  is_no_pay?: Flag | boolean
  /** 1 subscription, 2 bought for good. */
  pay_forum_type?: Numeric
  /** 3 points, 2 tokens, else money. */
  pay_forum_price_type?: Numeric
  /** "永久有效", or two dates with "至" between them. */
  period_of_validity?: string
  /** Its entrance is open. */
  pay_forum_join_time?: Flag | boolean
  pay_forum_join_time_begin?: string
  pay_forum_join_time_end?: string
  price?: Numeric
  /** Set when the price is in points. */
  integral_name?: string
  /** In tokens. */
  price_ios?: Numeric
}
/** Refused for free forums. */
export const isNoForumUser = post<{ fid: Id }, ForumPayStatus>('/vyapi/forumshop/is_no_forum_user', {
  yes: 'not-error',
})
export const forumConfirmOrder = get<
  { fid: Id },
  { order_key: string; pay_type?: { flag?: { flag?: string } } }
>('/vyapi/forumshop/forum_confirm_order', { yes: 'not-error' })
/** `midkey`: the confirmed order's key, enciphered; `system`: "ios" or "android". */
export const forumCreateOrder = post<{ midkey: string; fid: Id; system: string }, { order_id?: Id }>(
  '/vyapi/forumshop/forum_create_order',
  { yes: 'not-error' },
)

/** `action`: one right, or several joined with commas. */
export const getFidPower = post<{ fid: Id; action: string }, ForumAccessRecord>(
  '/vyapi/visit_audit/get_fid_power',
  { yes: 'not-error' },
)
export const getForumPower = post<{ fid: Id; action: string }, ForumAccessRecord>(
  '/vyapi/visit_audit/get_forum_power',
  { yes: ({ data }) => typeof data === 'object' },
)

// Outside accounts

export const dingdingLogin = post<{ code: string; from?: string }, LoginResult>(
  'vyapi/dingding/dingding_login',
  { yes: 'not-error', defaults: { from: 'h5' } },
)
export const flyLogin = post<{ code: string }, LoginResult>('/vyapi/fly_login/login', { yes: 'not-error' })
export const qqPhone = (phone: string, model: string, type: string, verify: string) =>
  send<object, LoginResult | string>('/vyapi/qq/phone', { yes: 'not-error' })({ phone, model, type, verify })
