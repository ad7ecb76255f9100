import { type CommentList, postAdd, postReply, threadReply, threadReplyByPost } from '@/api/comments'
import { eventPostAdd, eventThreadReply } from '@/api/activities'
import { threadInfo } from '@/api/posts'
import type { CommentRecord, PostRecord } from '@/api/records'
import { isMarked } from '@/api/recordRules'
import { type Id, isOk, isRefusal, isSameId, noReply, okReply, partOf, type Reply } from '@/api/reply'
import { isUserProhibit } from '@/api/members'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { sharedRecord } from '@/store/records'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { tryLike } from '@/ui/tryMark'

/** 1 newest, 2 hot, 3 oldest. */
export type CommentSort = 1 | 2 | 3

interface Query {
  page: number
  type: CommentSort
  /** 1: only those of the author. */
  lord: 0 | 1
}

/** What is sent of a comment, wherever it goes. */
export type CommentFields = Omit<Parameters<typeof postAdd>[0], 'thread_id'>

/**
 * Where comments come from and go to: a post or an activity. Everything that shows comments is made for a source.
 * A comment is one record, whichever lists show it, so that a like or a new reply is seen in all of them.
 */
export interface CommentSource {
  /** Names the page's entry in the cache, and what the member has typed but not sent. */
  name: string
  /** The first comments as they were when somebody last looked, to be shown at once. */
  known: () => CommentRecord[]
  /** Call it when one of them was deleted. */
  forgetKnown: () => void
  list: (query: Query) => Promise<Reply<CommentList>>
  /** The replies under a comment. */
  replies: (head: CommentRecord, page: number) => Promise<Reply<CommentRecord[]>>
  /** The newest comments, or the newest replies under `head`. */
  newest: (head?: Pick<CommentRecord, 'id'>) => Promise<Reply<CommentRecord[]>>
  /** One comment as it is now. */
  one: (id: Id) => Promise<Reply<CommentRecord>>
  send: (fields: CommentFields) => Promise<Reply>
  /** Tells the member why a comment was refused, and may offer to hand it in for a review. */
  tellWhy: (reply: Reply, fields: CommentFields, handedIn: () => void) => void
  /** Likes a comment or takes the like back. */
  like: (comment: CommentRecord) => Promise<unknown>
  /** A certification may ask for a comment here. */
  certifies?: boolean
  /** Asks whether the member may write here, as soon as they begin: somebody may have been muted. */
  mayWrite?: () => Promise<Reply>
  /** The post as it is now. Missing for activities, where nobody can hide their name. */
  post?: () => Promise<Reply<PostRecord>>
}

type Calls = Pick<CommentSource, 'name' | 'send' | 'tellWhy' | 'certifies' | 'mayWrite' | 'post'> & {
  /** Comments on activities have ids of their own. */
  kind: 'comment' | 'activity comment'
  list: (query: Query) => Promise<Reply<CommentList>>
  find: CommentSource['one']
}

/** Some lists come as a record by place, with gaps. */
const commentsIn = ({ list }: CommentList): CommentRecord[] => Object.values(list).filter(Boolean)

function createSource({ kind, list, find, ...calls }: Calls): CommentSource {
  const copy = keptUntilLogout<{ commentList?: CommentRecord[] }>(calls.name)
  // `comment` is missing when the last reply has gone: the record must not keep the old ones.
  const share = (answer: CommentRecord) => sharedRecord(kind, { comment: undefined, ...answer })

  return {
    ...calls,
    known: () => copy.get()?.commentList?.map(share) ?? [],
    forgetKnown: () => copy.add({ commentList: undefined }),
    async list(query) {
      const reply = await list(query)
      if (!isOk(reply)) return reply
      const found = commentsIn(reply.data).map(share)
      if (query.page === 1 && !query.lord) copy.add({ commentList: found })
      return okReply({ ...reply.data, list: found })
    },
    replies: ({ id }, page) => partOf(postReply({ reply_id: id, page }), found => found.map(share)),
    async newest(head) {
      const reply = await (head
        ? postReply({ reply_id: head.id, page: 1, sort: 1 })
        : list({ page: 1, type: 1, lord: 0 }))
      if (!isOk<CommentRecord[] | CommentList>(reply)) return reply
      return okReply((Array.isArray(reply.data) ? reply.data : commentsIn(reply.data)).map(share))
    },
    like: comment =>
      tryLike(kind, comment, {
        async look(wanted) {
          const reply = await find(comment.id)
          // Of the comments on an activity only the first can be found.
          if (isRefusal(reply)) return okReply(!wanted)
          return isOk(reply) ? okReply(isMarked(reply.data, 'support')) : reply
        },
      }),
    one: id => partOf(find(id), share),
  }
}

const found = (comment?: CommentRecord) => (comment ? okReply(comment) : noReply('评论不存在'))

export const postComments = (thread_id: Id) =>
  createSource({
    kind: 'comment',
    name: `post-${thread_id}`,
    certifies: true,
    list: query => threadReply({ tid: thread_id, ...query }),
    async find(id) {
      const reply = await threadReplyByPost({ post_id: id })
      return isOk(reply) ? found(reply.data.list?.[0]) : reply
    },
    send: fields => postAdd({ thread_id, ...fields }),
    tellWhy: (reply, fields, handedIn) =>
      tellWhy(reply, {
        handIn: () => postAdd({ thread_id, ...fields, artificial: 1 }),
        handedIn,
      }),
    post: () => threadInfo({ thread_id }),
  })

export const eventComments = (event_id: Id) =>
  createSource({
    kind: 'activity comment',
    name: `post-activity-${event_id}`,
    list: ({ page, type }) => eventThreadReply({ event_id, page, type }),
    /** There is no call for a single comment on an activity. */
    async find(id) {
      const reply = await eventThreadReply({ event_id, page: 1, type: 1 })
      return isOk(reply) ? found(commentsIn(reply.data).find(comment => isSameId(comment.id, id))) : reply
    },
    send({ to_reply_id = 0, to_reply_uid, content, is_at, at_user, at_department, image }) {
      const said = { content, is_at, at_user, at_department, image }
      // A comment on the activity itself answers nobody.
      return eventPostAdd({ event_id, to_reply_id, ...(to_reply_id && { to_reply_uid }), ...said })
    },
    tellWhy: reply => tellWhy(reply),
    mayWrite: isUserProhibit,
  })
