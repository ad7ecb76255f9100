import { list, post, type Rows } from './call'
import type { ForumRecord, GoodsRecord, PostRecord, TopicRecord, UserSummary } from './records'
import type { Id } from './reply'

/** What a search has found, by kinds; each search brings some of them. */
export interface Found {
  user?: UserSummary[]
  forum?: ForumRecord[]
  topic?: TopicRecord[]
  /** Posts of all kinds. */
  thread_content?: PostRecord[]
  thread?: PostRecord[]
  thread_news?: PostRecord[]
  thread_weibo?: PostRecord[]
  thread_video?: PostRecord[]
  thread_answer?: PostRecord[]
  question?: PostRecord[]
  /** Goods of the mall, and courses of the school. */
  product?: GoodsRecord[]
  zg_goods?: GoodsRecord[]
}
/** Searches the whole site or, with `fid`, one forum. */
export const search = post<Rows & { keyword: string; fid?: Id }, Found>('/vyapi/common/search', {
  csrf: true,
  empty: {},
})
/** Searches the community. */
export const searchKyv = post<Rows & { keyword: string }, Found>('/vyapi/common/searchKYV', { empty: {} })
export const getAutoCompletion = post<{ keyword: string }, { keyword: string }[]>(
  '/vyapi/common/get_auto_completion',
  list,
)
