import type { CommentNotice } from '@/api/notices'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'

type Place = Pick<CommentNotice, 'route' | 'post' | 'post_id' | 'own_post_id'>

/** The page where a comment stands. A reply opens among the other replies to the same comment. */
const commentAddress = ({ route, post, post_id, own_post_id }: Place) =>
  toAddress('/packageA/post-page/post-page', {
    ...(route === 'reply_event' ? { activityId: post?.event_id } : { id: post?.tid }),
    comment: 1,
    comment_id: Number(post_id) ? post_id : own_post_id,
    isReply: Number(post_id) ? 1 : 0,
  })

export const openAtComment = (notice: Place) => push(commentAddress(notice))
