import { computed, reactive, type Ref } from 'vue'
import { type Id, isLost, isOk, reasonOf, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { withSpinner } from '@/ui/withSpinner'
import { useTextInAddress } from '@/ui/inAddress'

interface Waiting<Item> {
  items: Ref<Item[]>
  remove: (ids: Id[]) => unknown
  /** Loads the list anew, as far as it was read. */
  renew: () => Promise<unknown>
}

/** Decides about the items of a queue, one decision at a time for each item. Decided items leave the queue. */
export function useDecisions<Item>({ items, remove, renew }: Waiting<Item>, keyOf: (item: Item) => Id) {
  const idOf = (item: Item) => String(keyOf(item))
  const ticks = useTextInAddress('ticked')
  const ids = computed(() => ticks.value.split(',').filter(Boolean))
  const has = (item: Item) => ids.value.includes(idOf(item))
  /** The ticked items that are still in the list: others may have been decided by somebody else. */
  const ticked = computed(() => items.value.filter(has))
  const underWay = reactive(new Set<string>())
  const isUnderWay = (item: Item) => underWay.has(idOf(item))
  /** The ticked items without a decision on its way. */
  const picked = computed(() => ticked.value.filter(item => !isUnderWay(item)))

  /** Sends a decision; `call` gets the ids, joined with commas. Gives whether all chosen items have left the queue. */
  async function decide(chosen: Item[], call: (ids: string) => Promise<Reply>, told: string) {
    const ids = chosen.map(idOf)
    ids.forEach(id => underWay.add(id))
    const reply = await withSpinner(call(ids.join()))
    toast(isOk(reply) ? told : reasonOf(reply))
    if (isOk(reply)) remove(chosen.map(keyOf))
    else {
      // The decision may have counted although the answer got lost, or somebody else has decided.
      const renewal = renew()
      if (!isLost(reply)) await renewal
    }
    ids.forEach(id => underWay.delete(id))
    return !items.value.some(item => ids.includes(idOf(item)))
  }

  return {
    picked,
    has,
    toggle(item: Item) {
      const others = ids.value.filter(id => id !== idOf(item))
      ticks.value = (has(item) ? others : [...others, idOf(item)]).join()
    },
    isUnderWay,
    decide,
    isAllPicked: () => items.value.length > 0 && items.value.every(has),
    pickAll() {
      ticks.value = items.value.every(has) ? '' : items.value.map(idOf).join()
    },
    /** Calls `act` with the picked items. When there are none, the member is told. */
    withPicked(act: (chosen: Item[]) => unknown) {
      if (picked.value.length) return act(picked.value)
      toast(ticked.value.length ? '正在处理，请稍候' : '请先选择申请记录~')
    },
  }
}
