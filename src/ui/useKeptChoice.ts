import { computed, ref, watch } from 'vue'
import { type Id, isSameId } from '@/api/reply'
import { keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'

/** One of several, the first one until the member chooses. A reload, a login and a way back leave their choice. */
export function useKeptChoice<Item>(name: string, items: () => Item[], idOf: (item: Item) => Id) {
  const page = usePage()
  const chosen = ref(page.query[name])
  watch(chosen, id => id && keepInQuery(page, name, id), { flush: 'sync' })
  return computed({
    get: () => items().find(item => isSameId(idOf(item), chosen.value)) ?? items()[0],
    set: item => (chosen.value = item && String(idOf(item))),
  })
}
