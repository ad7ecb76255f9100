import { computed, type Ref, ref } from 'vue'
import type { Id } from '@/api/reply'

/**
 * The items of a list, which any page may change. Whoever sets them without some of those that were there has
 * deleted them.
 */
export function editableItems<Item>(key: (item: Item) => Id, onDeleted: (count: number) => void) {
  const shown = ref([]) as Ref<Item[]>
  const deleted = new Set<Id>()

  const items = computed({
    get: () => shown.value,
    set(now) {
      const left = new Set(now.map(key))
      const gone = shown.value.map(key).filter(id => !left.has(id))
      shown.value = now
      left.forEach(id => deleted.delete(id))
      gone.forEach(id => deleted.add(id))
      if (gone.length) onDeleted(gone.length)
    },
  })

  return {
    items,
    /** Puts what a page has brought behind the kept items, and tells whether that was anything new. */
    bring(page: Item[], kept: Item[]) {
      // A page that was asked for before a deletion still has the item.
      const known = new Set([...kept.map(key), ...deleted])
      const fresh = page.filter(item => !known.has(key(item)) && known.add(key(item)))
      shown.value = [...kept, ...fresh]
      return fresh.length > 0
    },
    /** A list that starts anew shows whatever comes. */
    forgetDeleted: () => deleted.clear(),
  }
}
