import { watch } from 'vue'
import { type Id, isOk, reasonOf, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { answered } from '@/ui/answered'
import { usePicked } from '@/ui/lists/usePicked'
import type { PagedList } from '@/ui/lists/usePagedList'

/** The next card slides under the finger: the rest of a double tap isn't meant for it. */
const rest = 400

/** Decisions about what waits in a list. One at a time for each item; what is decided leaves it. */
export function useDecisions<Item>(list: PagedList<Item>, keyOf: (item: Item) => Id) {
  const { picked, has, toggle } = usePicked<Item>(keyOf)
  // What leaves the list is no longer picked, whoever has decided it.
  watch(list.items, items => {
    const waiting = new Set(items.map(item => String(keyOf(item))))
    picked.value = picked.value.filter(item => waiting.has(String(keyOf(item))))
  })
  const underWay = new Set<string>()
  let restsUntil = 0

  /** `call` gets the ids, joined with commas. True when it was done. */
  async function decide(items: Item[], call: (ids: string) => Promise<Reply>, told: string) {
    const ids = items.map(item => String(keyOf(item)))
    if (Date.now() < restsUntil || ids.some(id => underWay.has(id))) return false
    ids.forEach(id => underWay.add(id))
    const reply = await answered(call(ids.join()))
    ids.forEach(id => underWay.delete(id))
    if (!isOk(reply)) {
      toast(reasonOf(reply))
      // It may be done all the same, or somebody else has decided.
      void list.refresh()
      return false
    }
    restsUntil = Date.now() + rest
    list.remove(ids)
    toast(told)
    return true
  }

  return {
    picked,
    has,
    toggle,
    decide,
    isAllPicked: () => list.items.value.length > 0 && list.items.value.every(has),
    pickAll() {
      picked.value = list.items.value.every(has) ? [] : [...list.items.value]
    },
    decidePicked: async (call: (ids: string) => Promise<Reply>, told: string) =>
      picked.value.length ? decide(picked.value, call, told) : (toast('请先选择申请记录~'), false),
  }
}
