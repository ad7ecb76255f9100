import { computed, reactive, type Ref } from 'vue'
import { type Id, isLost, isOk, noReply, reasonOf, type Reply } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { withSpinner } from '@/ui/withSpinner'
import { useTextInAddress } from '@/ui/inAddress'
import { singly } from '@/ui/singly'

/** Sends a decision; `call` gets the ids, joined with commas. Gives whether all its items have left the queue. */
type Decide = (call: (ids: string) => Promise<Reply>, told: string) => Promise<boolean>

/** What moderators can do with an item: a button on its card and, for all ticked items, one in the bar. */
export interface Decision {
  text: string
  tone: 'yes' | 'no' | 'back'
  /** `ids`: whom or what it is about. `ticked`: how many the bar decides about; missing for a card's own button. */
  act: (decide: Decide, ids: string, ticked?: number) => unknown
}

/** Deletes items, for good: it asks first. */
export const removal = (noun: string, call: (ids: string) => Promise<Reply>): Decision => ({
  text: '删除',
  tone: 'no',
  async act(decide, _, ticked) {
    const chosen = ticked ? `选中的${ticked}条` : '这条'
    if (await ask({ content: `确定要删除${chosen}${noun}吗？` })) await decide(call, '已删除')
  },
})

interface Waiting<Item> {
  items: Ref<Item[]>
  keyOf: (item: Item) => Id
  remove: (ids: Id[]) => unknown
  /** Loads the list anew, as far as it was read. Gives the reason when it doesn't come. */
  renew: () => Promise<string | undefined>
  /** What is passed with a yes, where its writer may change it meanwhile: others pass only what they have read. */
  textOf?: (item: Item) => unknown
  /** The forbidden words that the back end has found in an item. */
  wordsIn?: (item: Item) => string[] | undefined
  decisions: Decision[]
  /** Whether items can be ticked, to decide about several at once. */
  pickable?: boolean
}

export type Queue<Item> = ReturnType<typeof useDecisions<Item>>

/** Decides about the items of a queue, one decision at a time for each item. Decided items leave the queue. */
export function useDecisions<Item>(waiting: Waiting<Item>) {
  const { items, keyOf, remove, renew, textOf, wordsIn, decisions, pickable } = waiting
  const idOf = (item: Item) => String(keyOf(item))
  const ticks = useTextInAddress('ticked')
  const ids = computed(() => ticks.value.split(',').filter(Boolean))
  const has = (item: Item) => ids.value.includes(idOf(item))
  const untick = (gone: string[]) => void (ticks.value = ids.value.filter(id => !gone.includes(id)).join())
  /** The ticked items that are still in the list: others may have been decided by somebody else. */
  const ticked = computed(() => items.value.filter(has))
  const underWay = reactive(new Set<string>())
  const isUnderWay = (item: Item) => underWay.has(idOf(item))
  /** The ticked items without a decision on its way. */
  const picked = computed(() => ticked.value.filter(item => !isUnderWay(item)))

  /** Why these can't be passed now. The queue brings each item's new text into the record that the card shows. */
  async function problemWith(chosen: Item[]) {
    const read = () => JSON.stringify(chosen.map(item => textOf?.(item)))
    const seen = read()
    return (await renew()) ?? (seen === read() ? undefined : '内容有修改，请核对后再通过')
  }

  const decideAbout =
    (chosen: Item[], { tone }: Decision): Decide =>
    async (call, told) => {
      const ids = chosen.map(idOf)
      ids.forEach(id => underWay.add(id))
      const problem = textOf && tone === 'yes' && (await withSpinner(problemWith(chosen)))
      const reply = problem ? noReply(problem) : await withSpinner(call(ids.join()))
      toast(isOk(reply) ? told : reasonOf(reply))
      if (isOk(reply)) {
        remove(chosen.map(keyOf))
        untick(ids)
      } else if (!problem) {
        // The decision may have counted although the answer got lost, or somebody else has decided.
        const renewal = renew()
        if (!isLost(reply)) await renewal
      }
      ids.forEach(id => underWay.delete(id))
      return !items.value.some(item => ids.includes(idOf(item)))
    }

  return {
    decisions,
    wordsIn,
    pickable,
    picked,
    has,
    toggle(item: Item) {
      if (has(item)) untick([idOf(item)])
      else ticks.value = [...ids.value, idOf(item)].join()
    },
    isUnderWay,
    decide: (decision: Decision, item: Item) => decision.act(decideAbout([item], decision), idOf(item)),
    isAllPicked: () => items.value.length > 0 && items.value.every(has),
    pickAll() {
      ticks.value = items.value.every(has) ? '' : items.value.map(idOf).join()
    },
    /** Decides about the picked items. Others can be decided before the answer comes. */
    decidePicked: singly(async (decision: Decision) => {
      const chosen = picked.value
      if (!chosen.length) return toast(ticked.value.length ? '正在处理，请稍候' : '请先选择申请记录~')
      const warned = decision.tone === 'yes' ? chosen.filter(item => wordsIn?.(item)?.length).length : 0
      if (warned && !(await ask({ content: `其中${warned}条检测到敏感词，确定要全部通过吗？` }))) return
      void decision.act(decideAbout(chosen, decision), chosen.map(idOf).join(), chosen.length)
    }),
  }
}
