import { computed, reactive, type Ref } from 'vue'
import { type Id, isLost, isOk, reasonOf, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { withSpinner } from '@/ui/withSpinner'
import { useTextInAddress } from '@/ui/inAddress'

interface Waiting<Item> {
  items: Ref<Item[]>
  remove: (ids: Id[]) => unknown
  /** Brings the list up to date, as far as it was read. */
  renew: () => Promise<unknown>
}

/** Decisions about what waits in a list. One at a time for each item; what is decided leaves it. */
export function useDecisions<Item>({ items, remove, renew }: Waiting<Item>, keyOf: (item: Item) => Id) {
  const idOf = (item: Item) => String(keyOf(item))
  const ticks = useTextInAddress('ticked')
  const ids = computed(() => ticks.value.split(',').filter(Boolean))
  const has = (item: Item) => ids.value.includes(idOf(item))
  /** What has left the list is no longer picked, whoever has decided it. */
  const ticked = computed(() => items.value.filter(has))
  const underWay = reactive(new Set<string>())
  const isUnderWay = (item: Item) => underWay.has(idOf(item))
  /** What can be decided now. */
  const picked = computed(() => ticked.value.filter(item => !isUnderWay(item)))

  /** `call` gets the ids, joined with commas. True when there is nothing left to decide about them. */
  async function decide(chosen: Item[], call: (ids: string) => Promise<Reply>, told: string) {
    const ids = chosen.map(idOf)
    ids.forEach(id => underWay.add(id))
    const reply = await withSpinner(call(ids.join()))
    toast(isOk(reply) ? told : reasonOf(reply))
    if (isOk(reply)) remove(chosen.map(keyOf))
    else {
      // It may be done all the same, or somebody else has decided.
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
    /** For what is done with several at once; without any it says so. */
    withPicked(act: (chosen: Item[]) => unknown) {
      if (picked.value.length) return act(picked.value)
      toast(ticked.value.length ? '正在处理，请稍候' : '请先选择申请记录~')
    },
  }
}
