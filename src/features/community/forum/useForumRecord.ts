import { shallowRef } from 'vue'
import { type ForumIndex, forumIndex, type ForumNotice } from '@/api/forums'
import { type EventRecord, getForumHeadEvents } from '@/api/activities'
import type { ForumRecord, PostRecord } from '@/api/records'
import { type Id, infoOf, isLost, isOk, isSameId } from '@/api/reply'
import { onPageShow, usePage } from '@/kit/page'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { sharedRecord } from '@/store/records'
import { type ForumTabPosts, openForumTab } from './forumTab'
import { forumAtTap } from './forumAtTap'
import { isChanging } from './useJoining'

/** What the phone keeps of the last visit. */
interface Seen {
  forum?: ForumRecord
  activity?: EventRecord[]
  notice?: ForumNotice[]
}

export const noAnswer = '网络异常，请检查网络后重试'

/** A forum's record, its notices and activities, and the tabs with its posts. */
export function useForumRecord(fid: Id) {
  const page = usePage()
  const copy = keptUntilLogout<Seen>(`forum-${fid}`)
  const seen = copy.get()

  const forum = shallowRef(forumAtTap(fid, seen?.forum))
  const notices = shallowRef(seen?.notice ?? [])
  const activities = shallowRef(seen?.activity ?? [])
  const tabs = shallowRef<ForumTabPosts[]>([])

  function show({ forum: record, detail_top, notice, thread }: ForumIndex) {
    forum.value = sharedRecord('forum', record, 'page')
    page.bar.title = record.name
    notices.value = notice ?? []
    copy.add({ forum: record, notice: notices.value })
    const known = new Map(tabs.value.map(tab => [tab.key, tab]))
    tabs.value = (thread ?? []).map(tab => {
      const posts = openForumTab(tab, { fid, pinned, renew })
      return known.get(posts.key) ?? posts
    })
    top = [detail_top || []].flat()
  }

  /** Asks for the forum and its tabs. Gives in words why nothing came. */
  async function askIndex() {
    const before = forum.value.is_member
    const reply = await forumIndex({ fid })
    if (isLost(reply)) return noAnswer
    if (!isOk(reply) || !reply.data.forum) return infoOf(reply) || '数据加载失败'
    const { is_member } = forum.value
    // When the member has joined or left meanwhile, the answer is out of date on that.
    const isKnown = is_member === undefined || (isSameId(is_member, before) && !isChanging(fid))
    const record = isKnown ? reply.data.forum : { ...reply.data.forum, is_member }
    show({ ...reply.data, forum: record })
  }
  let index: Promise<string | undefined> | undefined
  /** Whether the first answer is the phone's copy. */
  let isOld = forumIndex.isStored({ fid })
  let top: PostRecord[] = []
  const pinned = () => Promise.resolve(index).then(() => top)

  function renew() {
    forumIndex.forget({ fid })
    getForumHeadEvents.forget({ forum_id: fid })
    index = askIndex()
  }

  let latest = activities.value
  // Activities push the posts down. Late ones wait until the page is shown again, as somebody may be reading.
  const showActivities = () => (activities.value = latest)
  onPageShow(showActivities)
  async function askActivities() {
    const reply = await getForumHeadEvents({ forum_id: fid, page: 1, limit: 2 })
    if (!isOk(reply) || !Array.isArray(reply.data.data)) return
    latest = reply.data.data
    copy.add({ activity: latest })
    if (!tabs.value.some(({ list }) => list.items.value.length)) showActivities()
  }

  return {
    forum,
    notices,
    activities,
    tabs,
    pinned,
    /** Asks for all of it, and gives in words why the forum's record did not come. */
    ask() {
      void askActivities()
      const asked = (index = askIndex())
      // Somebody may have let the member in since, or shown them out.
      if (isOld) void asked.then(renew)
      isOld = false
      return asked
    },
  }
}
