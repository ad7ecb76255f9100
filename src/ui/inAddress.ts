import { computed, type MaybeRefOrGetter, ref, toValue, watch } from 'vue'
import type { Id } from '@/api/reply'
import { keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'

/** What the member types or chooses on a page. It stands in the page's address: "back", a reload and a login leave it. */
export function useTextInAddress(name: string, first = '') {
  const page = usePage()
  const text = ref(page.query[name] ?? first)
  // At once: the next page may open right after it.
  watch(text, text => keepInQuery(page, name, text), { flush: 'sync' })
  return text
}

/** One of several, the first one until the member chooses; kept in the same way. */
export function useChoiceInAddress<Item>(
  name: string,
  items: MaybeRefOrGetter<Item[]>,
  idOf: (item: Item) => Id,
) {
  const chosen = useTextInAddress(name)
  return computed({
    get: () => toValue(items).find(item => `${idOf(item)}` === chosen.value) ?? toValue(items)[0],
    set: item => (chosen.value = item === undefined ? '' : `${idOf(item)}`),
  })
}
