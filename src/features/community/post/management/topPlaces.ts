import type { PostRecord } from '@/api/records'
import { isOn } from '@/api/reply'

/**
 * The places where administrators can put a post on top. The record has two fields for each: whether it is there, and
 * until when. `type` is the name under which the change is sent.
 */
export const topPlaces = [
  {
    field: 'index_top',
    until: 'index_top_end_time',
    type: 'index_top',
    name: '推荐频道置顶',
    title: '内容会在推荐列表置顶显示',
    ending: '是否取消帖子的推荐频道置顶',
  },
  {
    field: 'is_top',
    until: 'top_end_time',
    type: 'top',
    name: '版块内标题置顶',
    title: '内容会在版块首页置顶区域显示，仅显示标题',
    ending: '是否取消版块内标题置顶',
  },
  {
    field: 'detail_top',
    until: 'detail_top_end_time',
    type: 'detail_top',
    name: '版块内列表置顶',
    title: '内容会在版块首页内容列表中置顶显示',
    ending: '是否取消版块内列表置顶',
  },
] as const

export type TopPlace = (typeof topPlaces)[number]

export const topDays = [1, 3, 7, 30, 90, 365]

export interface TopChoice {
  place?: TopPlace
  /** A number of days, or the date and time that the administrator has picked. */
  end?: number | string
}

/** The choice as it is sent. A post that is already on top keeps its end, unless another one is chosen. */
export function chosenTop(post: PostRecord, choice: TopChoice): TopChoice {
  const isThere = ({ field }: TopPlace) => isOn(post[field])
  const place = choice.place ?? topPlaces.find(isThere)
  return { place, end: choice.end ?? (place && isThere(place) ? undefined : 1) }
}
