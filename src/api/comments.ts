import { change, list, post, type Rows, send } from './call'
import type { Byline } from './nameless'
import type { CommentRecord, Numeric } from './records'
import type { Flag, Id } from './reply'

export interface CommentList {
  list: CommentRecord[]
  totalCount: Numeric
  /** Only with questions, like the next one. */
  authorAnswerCount?: Numeric
  show_author_list?: Flag
}
interface CommentFields {
  thread_id: Id
  content: string
  /** 0 for a comment on the post itself. */
  to_reply_id?: Id
  to_reply_uid?: Id
  /** The floor reply that is answered. */
  to_reply_second_id?: Id
  image?: string
  is_nameless: Byline
}
/** `type`: 1 newest, 2 hot, 3 oldest; `lord` 1: only the author's. */
export const threadReply = post<Rows & { tid: Id; type?: Numeric; lord?: Flag }, CommentList>(
  '/vyapi/com/threadReply',
  { empty: { list: [], totalCount: 0 } },
)
export const threadReplyByPost = post<{ post_id: Id }, { list?: CommentRecord[] }>(
  '/vyapi/com/threadReplyByPost',
  { yes: 'code', empty: {} },
)
/** The replies under one comment; `count` of the reply tells how many there are. */
export const postReply = post<Rows & { reply_id: Id; sort?: Numeric }, CommentRecord[]>(
  '/vyapi/com/postReply',
  list,
)
export const postAdd = send<
  CommentFields & { artificial?: Flag; is_at?: Flag; at_user?: string; at_department?: string }
>('/vyapi/com/postAdd', { csrf: true })
/** Pins a comment, or takes the pin away. */
export const topPost = change<{ id: Id }>('vyapi/com/top_post', { yes: 'ok' })
export const deleteComPost = send<{ id: Id; del_type?: string }>('/vyapi/com/deleteComPost', {
  yes: ({ msg }) => msg === '删除成功',
})
