import { onBeforeUnmount } from 'vue'
import type { Id } from '@/api/reply'

/** Records of one kind on all open pages, covered ones included: what becomes known of one changes it everywhere. */
export function shownRecords<Item extends { id: Id }>() {
  const shown = new Set<() => (Item | undefined)[]>()
  return {
    /** For a page or a list: names its records until it closes. */
    show(items: () => (Item | undefined)[]) {
      shown.add(items)
      onBeforeUnmount(() => shown.delete(items))
    },
    recordsOf: (id: Id) =>
      [...shown]
        .flatMap(items => items())
        .filter((item): item is Item => item !== undefined && String(item.id) === String(id)),
  }
}
