import { toRaw } from 'vue'
import { type Mark, setMark } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { threadInfo } from '@/api/posts'
import { type Id, isOk, isSameId } from '@/api/reply'
import { storageCache } from '@/api/storageCache'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { useStore } from '@/store/root'
import { type ShownList, shownRecords } from '@/ui/lists/shownRecords'
import { noteFollows } from '@/ui/members/useFollow'
import type { FeedPost } from './feed'

const shown = shownRecords<FeedPost>()

/** What happens to a post happens to it in every list that is open, covered pages included. */
export function showPosts(list: ShownList<FeedPost>) {
  shown.show(list)
  noteFollows(() => list.items.value.map(({ user }) => user))
}

/** Every record of the post: the one given, and those in lists. An activity's page knows no `post_id`. */
function recordsOf(post: PostRecord): PostRecord[] {
  const listed = shown
    .all()
    .filter(({ post_id, event }) =>
      post.event ? isSameId(event?.id, post.event.id) : isSameId(post_id, post.post_id),
    )
  return [post, ...listed.filter(other => toRaw(other) !== toRaw(post))]
}

/** Notes on a post, wherever it is shown, that the member likes or has collected it, or no longer does. */
export function showMark(post: PostRecord, mark: Mark, on: boolean) {
  for (const record of recordsOf(post)) setMark(record, mark, on)
}

/** Changes what is told of a post wherever it is shown. */
export function changeShownPost(post: PostRecord, change: Partial<PostRecord>) {
  for (const record of recordsOf(post)) Object.assign(record, change)
}

/** The cards of an activity tell the same as its own page. */
export function showCollected(activity: PostRecord, on: boolean) {
  for (const record of recordsOf(activity)) {
    setMark(record, 'collect', on)
    if (record.event) record.event.is_collect = on ? 1 : 0
  }
}

/** Cards tell the same number of comments as the post's own page. */
export function showReplyCount(post: PostRecord, count: number) {
  for (const record of recordsOf(post)) if (record !== post) record.reply_count = count
}

/** Cards, too, show what the reader has paid for by now. */
export function showBought(post: PostRecord) {
  const { need_pay, summary, image, image_170_170, image_112_112 } = post
  for (const record of recordsOf(post))
    Object.assign(record, { need_pay, summary, image, image_170_170, image_112_112 })
  storageCache.removeAllListCache()
}

/** Brings a post that was edited up to date wherever it is shown, its own page and what that one remembers included. */
export async function renewShownPost(id: Id) {
  const copy = keptUntilLogout<{ postDetail: PostRecord }>(`post-${id}`)
  const reply = await threadInfo({ thread_id: id })
  if (!isOk(reply)) return
  const post = reply.data
  changeShownPost(post, { ...post, forum: [post.forum ?? []].flat() })
  copy.add({ postDetail: post })
}

/** A post was deleted: it goes from every list, and its author has one less. */
export function dropPost(id: Id) {
  // Stored first pages would bring it back.
  storageCache.removeAllListCache()
  shown.drop(id)
  void useStore().updateUserInfo({ force: true })
}
