import { computed, type Ref, ref, shallowReactive } from 'vue'
import type { Id } from '@/api/reply'

/** The items that a list's pages have brought, but for deleted ones, which a page on its way may still contain. */
export function listedItems<Item>(key: (item: Item) => Id) {
  const brought = ref([]) as Ref<Item[]>
  const deleted = shallowReactive(new Set<string>())
  const nameOf = (item: Item) => String(key(item))
  const isThere = (item: Item) => !deleted.has(nameOf(item))

  return {
    items: computed({
      get: () => (deleted.size ? brought.value.filter(isThere) : brought.value),
      set(now) {
        for (const item of now) deleted.delete(nameOf(item))
        brought.value = now
      },
    }),
    /** Puts a page behind the others, and tells whether there is anything new to see. */
    bring(page: Item[]) {
      const known = new Set(brought.value.map(nameOf))
      const fresh = page.filter(item => !known.has(nameOf(item)) && known.add(nameOf(item)))
      brought.value = [...brought.value, ...fresh]
      return fresh.some(isThere)
    },
    /** Takes items out of sight, and tells how many of them were there. */
    hide(ids: Id[]) {
      const names = new Set(ids.map(String))
      const count = brought.value.filter(item => isThere(item) && names.has(nameOf(item))).length
      for (const name of names) deleted.add(name)
      return count
    },
    bringBack: (ids: Id[]) => ids.forEach(id => deleted.delete(String(id))),
    hidden: (): Id[] => [...deleted],
  }
}
