import {
  computed,
  inject,
  type InjectionKey,
  onBeforeUnmount,
  provide,
  shallowReactive,
  shallowRef,
} from 'vue'
import { administers, isForumAdmin } from '@/api/forums'
import { isQuestion } from '@/api/recordRules'
import type { CommentRecord, PostRecord } from '@/api/records'
import { type Id, isLost, isOk, isRefusal, reasonOf } from '@/api/reply'
import type { CommentTranslations } from '@/features/community/ai'
import { takeSuggestion } from '@/features/community/comment-box'
import { toast } from '@/kit/dialogs'
import { readCount } from '@/kit/format'
import { usePage } from '@/kit/page'
import { emit, on } from '@/store/events'
import { launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { useGoingOn } from '@/ui/useGoingOn'
import { isAddition, isByAuthor } from './commentRules'
import { eventComments, postComments } from './commentSource'
import { type OpenFloor, useCommentFloor } from './useCommentFloor'
import type { OpenCommentList } from './useCommentList'
import { useSendComment } from './useSendComment'

/** The post or activity that is discussed, and the comment that a link leads to. */
interface Subject {
  /** An activity comes in the shape of a post. */
  post: () => PostRecord
  /** Set for an activity: its comments have calls of their own. */
  eventId?: Id
  /** A comment to show first. */
  commentId?: Id
  /** Opens the floor of that comment too. */
  openFloor?: boolean
  /** Missing where comments can't be translated. */
  translator?: CommentTranslations
}

export interface ManagedComment {
  comment: CommentRecord
  /** The comment to which it is a reply. */
  head?: CommentRecord
}

export type Discussion = ReturnType<typeof createDiscussion>

const discussionKey: InjectionKey<Discussion> = Symbol('discussion')

/** Called once by a page that shows comments; all lists, layers and buttons on it share the answer. */
export function useDiscussion(subject: Subject) {
  const discussion = createDiscussion(subject)
  provide(discussionKey, discussion)
  return discussion
}

export function useSharedDiscussion() {
  const discussion = inject(discussionKey)
  if (!discussion) throw new Error('The page has to call useDiscussion')
  return discussion
}

/** The open lists: who has left a post while their comment was on its way finds it when they are back. */
const listsAbout: Partial<Record<string, Set<OpenCommentList>>> = {}

function createDiscussion({ post, eventId, commentId, openFloor: opensFloor, translator }: Subject) {
  const store = useStore()
  const goOn = useGoingOn()
  const source = eventId ? eventComments(eventId) : postComments(post().id)
  const lists = (listsAbout[source.name] ??= shallowReactive(new Set<OpenCommentList>()))

  /** The field that is counted: on a question the answers, without the comments on them. */
  const counted = () => (isQuestion(post()) ? 'answer_num' : 'reply_count')
  const count = computed(() => readCount(post()[counted()]))
  const countOn = (more: number) => (post()[counted()] = Math.max(0, count.value + more))

  /** Whether a comment changes that number. */
  const counts = (comment?: CommentRecord, head?: object) =>
    !isQuestion(post()) || (!head && !(comment && isAddition(comment)))

  /** The comment whose replies are open. */
  const floor = shallowRef<OpenFloor>()
  async function openFloor(comment: CommentRecord) {
    if (!(await store.checkLogin()) || floor.value) return
    floor.value = useCommentFloor(source, comment)
    await floor.value.loadMore()
  }

  /** Shows members their new comment. A list of only the author's comments changes to all of them first. */
  async function showOwn(list: OpenCommentList, own: CommentRecord) {
    if (list.lord.value && !isByAuthor(own, post())) await list.choose({ lord: false })
    list.add(own)
  }

  /** Changes the first replies below a comment. The back end may not send them again with an older comment. */
  function setReplies(
    head: Pick<CommentRecord, 'comment' | 'comment_count'>,
    first: CommentRecord[],
    more: 1 | -1,
  ) {
    head.comment = first
    head.comment_count = readCount(head.comment_count) + more
  }

  const writer = useSendComment({
    source,
    post,
    sent({ comment, head = comment }, own) {
      if (counts(own, head)) countOn(1)
      // A member who has answered the question may do more on its page.
      if (isQuestion(post()) && !head) emit('postChanged')
      if (head) {
        if (own) {
          if (floor.value?.head.id === head.id) floor.value.add(own)
          setReplies(head, [...(head.comment ?? []), own], 1)
        }
        void source.one(head.id)
      } else if (own) {
        for (const list of lists) void showOwn(list, own)
      }
    },
  })

  /** The comment that a link leads to. */
  const linked = shallowRef<CommentRecord>()
  async function follow(id: Id) {
    await launched
    if (!store.hasLogin) return
    const reply = await source.one(id)
    if (!isOk(reply)) return goOn(() => toast(isLost(reply) ? reasonOf(reply) : '评论不存在'))
    linked.value = reply.data
    if (opensFloor) await openFloor(reply.data)
  }
  if (commentId && !eventId) void follow(commentId)

  let rank: Promise<boolean> | undefined
  async function askRank() {
    const reply = await isForumAdmin({ fid: post().fid ?? 0 })
    if (isLost(reply)) rank = undefined
    return isOk(reply) && administers(reply.data)
  }

  /** The comment whose menu is open. */
  const managed = shallowRef<ManagedComment>()

  /** A comment, or a reply on its floor, is gone. */
  function removed({ comment, head }: ManagedComment) {
    source.forgetKnown()
    // Comments on an answer were never counted.
    if (counts(comment, head)) countOn(isQuestion(post()) ? -1 : -1 - readCount(comment.comment_count))
    if (head) {
      floor.value?.remove(comment)
      setReplies(head, head.comment?.filter(({ id }) => id !== comment.id) ?? [], -1)
      return void source.one(head.id)
    }
    lists.forEach(list => list.remove(comment))
    if (linked.value?.id === comment.id) linked.value = undefined
    if (floor.value?.head.id === comment.id) floor.value.isGone.value = true
  }

  /** What the member was refused may be about a comment that is gone. */
  async function renew() {
    for (const list of [...lists, floor.value]) void list?.renew()
    const reply = linked.value && (await source.one(linked.value.id))
    if (reply && isRefusal(reply)) linked.value = undefined
  }
  const page = usePage()
  on('refused', refusing => refusing === page && void renew())

  return {
    post,
    eventId,
    commentId,
    source,
    lists,
    /** For a component that shows the comments. */
    addList(list: OpenCommentList) {
      lists.add(list)
      onBeforeUnmount(() => lists.delete(list))
    },
    count,
    linked,
    translator,
    like: source.like,

    floor,
    openFloor,

    writer,
    /** The writing box is open, in the place of the page's own bar. */
    writing: computed(() => !!writer.draft.value),
    /** The member wants to comment on the post itself, perhaps with a text that was suggested. */
    async write(text?: string) {
      await writer.write()
      if (text && writer.draft.value) await takeSuggestion(writer.draft.value, text)
    },

    managed,
    removed,
    /** The member looks after the forum of the post. */
    administers: () => (rank ??= askRank()),
  }
}
