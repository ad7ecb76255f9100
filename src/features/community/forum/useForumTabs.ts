import { computed, effectScope, onScopeDispose, shallowRef, watch } from 'vue'
import { type EventRecord, getForumEvent } from '@/api/activities'
import type { ForumIndex } from '@/api/forums'
import type { Id } from '@/api/reply'
import { onPageShow } from '@/kit/page'
import { on } from '@/store/events'
import { type QueryResult, ifKnown, useQuery } from '@/ui/useQuery'
import { type ForumTabPosts, keyOfTab, openForumTab } from './forumTab'

/** The tabs with a forum's posts, and the activities above them. */
export function useForumTabs(fid: Id, index: QueryResult<ForumIndex>) {
  // Its posts are counted, and their titles may be among the notices.
  for (const change of ['postChanged', 'dropped'] as const) onScopeDispose(on(change, index.renew))
  async function pinned() {
    await index.asking
    return [ifKnown(index.now)?.detail_top ?? []].flat()
  }
  const scope = effectScope()
  const tabs = computed<ForumTabPosts[]>((before = []) =>
    (ifKnown(index.now)?.thread ?? []).flatMap(
      tab =>
        before.find(({ key }) => key === keyOfTab(tab)) ??
        scope.run(() => openForumTab(tab, { fid, pinned, renew: index.renew })) ??
        [],
    ),
  )

  const asked = useQuery(() => getForumEvent({ forum_id: fid, page: 1, limit: 2 }), {
    kept: `forumActivities-${fid}`,
  })
  const activities = shallowRef<EventRecord[]>([])
  const showActivities = () => (activities.value = ifKnown(asked.now)?.data ?? [])
  // They push the posts down. Late ones wait until the page is shown again, as somebody may be reading.
  watch(
    () => asked.now,
    () => tabs.value.some(({ list }) => list.items.value.length) || showActivities(),
    { immediate: true },
  )
  onPageShow(showActivities)

  return { tabs, pinned, activities }
}
