import type { CommentNotice } from '@/api/notices'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'

type Place = Pick<CommentNotice, 'route' | 'post' | 'post_id' | 'own_post_id'>

/** Opens a comment where it stands. A reply opens among the other replies to the same comment. */
export const openAtComment = ({ route, post, post_id, own_post_id }: Place) =>
  push(
    toAddress('/packageA/post-page/post-page', {
      ...(route === 'reply_event' ? { activityId: post?.event_id } : { id: post?.tid }),
      comment: 1,
      comment_id: Number(post_id) ? post_id : own_post_id,
      isReply: Number(post_id) ? 1 : 0,
    }),
  )
