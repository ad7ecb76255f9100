import { computed, inject, type InjectionKey, provide, ref, type Ref } from 'vue'
import type { PostRecord } from '@/api/records'
import { type Id, isOn } from '@/api/reply'
import { useStore } from '@/store/root'

/** What is talked about, and where a link leads into the talk. */
interface Subject {
  /** An activity comes in the shape of a post. */
  post: () => PostRecord
  /** Set for an activity: its comments have calls of their own. */
  eventId?: Id
  /** A comment to show first. */
  commentId?: Id
  /** Opens the floor of that comment too. */
  openFloor?: boolean
}

interface Discussion extends Subject {
  /** Of comments and replies, or of answers to a question. */
  count: Ref<number>
  /** The member wants to comment on the post itself. */
  write: () => void
  /** The writing box is open, in the place of the page's own bar. */
  writing: Ref<boolean>
}

const discussionKey: InjectionKey<Discussion> = Symbol('discussion')

/** Called once by a page that shows comments; all lists, layers and buttons on it share the answer. */
export function useDiscussion(subject: Subject): Discussion {
  const store = useStore()
  const { post } = subject
  /** Comments written and deleted since the record came. */
  const changed = ref(0)
  const writing = ref(false)

  const discussion: Discussion = {
    ...subject,
    count: computed({
      get: () => Number((post().type === 12 ? post().answer_num : post().reply_count) ?? 0) + changed.value,
      set: count => (changed.value += count - discussion.count.value),
    }),
    writing,
    async write() {
      const open = post().type === 12 || isOn(post().is_close_comment)
      if (open && (await store.checkLogin())) writing.value = true
    },
  }
  provide(discussionKey, discussion)
  return discussion
}

export function useSharedDiscussion() {
  const discussion = inject(discussionKey)
  if (!discussion) throw new Error('The page has to call useDiscussion')
  return discussion
}
