import { onBeforeUnmount } from 'vue'
import type { ForumRecord } from '@/api/records'
import type { Id } from '@/api/reply'

const shown = new Set<() => (ForumRecord | undefined)[]>()

/** What becomes known of a forum changes its records on every open page, covered ones included. */
export function showForums(forums: () => (ForumRecord | undefined)[]) {
  shown.add(forums)
  onBeforeUnmount(() => shown.delete(forums))
}

export function updateForum(news: Partial<ForumRecord> & { id: Id }) {
  for (const forums of shown)
    for (const forum of forums()) if (String(forum?.id) === String(news.id)) Object.assign(forum ?? {}, news)
}
