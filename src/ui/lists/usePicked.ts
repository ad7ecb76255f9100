import { type Ref, ref } from 'vue'
import { type Id, isSameId } from '@/api/reply'

/** What a member picks from lists. It is known by its key: a search brings other records of the same things. */
export function usePicked<Item>(
  key: (item: Item) => Id | undefined,
  picked: Ref<Item[]> = ref([]) as Ref<Item[]>,
) {
  const others = (item: Item) => picked.value.filter(other => !isSameId(key(other), key(item)))
  const has = (item: Item) => others(item).length < picked.value.length
  return {
    picked,
    has,
    /** Picks it, or takes it off. */
    toggle: (item: Item) => void (picked.value = has(item) ? others(item) : [...picked.value, item]),
  }
}
