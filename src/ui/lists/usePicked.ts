import { type Ref, ref } from 'vue'
import { type Id, isSameId } from '@/api/reply'

/** The items that a member picks from lists. They are known by a key: a search brings other records of them. */
export function usePicked<Item>(
  key: (item: Item) => Id | undefined,
  picked: Ref<Item[]> = ref([]) as Ref<Item[]>,
) {
  const others = (item: Item) => picked.value.filter(other => !isSameId(key(other), key(item)))
  const has = (item: Item) => others(item).length < picked.value.length
  return {
    picked,
    has,
    /** Picks an item, or gives it up again. */
    toggle: (item: Item) => void (picked.value = has(item) ? others(item) : [...picked.value, item]),
  }
}
