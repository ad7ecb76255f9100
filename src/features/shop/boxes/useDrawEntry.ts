import { shallowRef } from 'vue'
import { type DrawTicket, lootCreateOrder, lootGetMyLog } from '@/api/boxes'
import { type Id, isLost, isOk, isRefusal, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { onReturn } from '@/kit/page'
import { launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { tellRefusal } from '@/ui/tellRefusal'
import { withSpinner } from '@/ui/withSpinner'

/** The member's numbers in a draw; each further one costs points. */
export function useDrawEntry(id: () => Id, joined: () => void) {
  const store = useStore()
  /** Missing until they are known. */
  const tickets = shallowRef<DrawTicket[]>()
  /** How many numbers the member had when an answer got lost: the entry may have counted. */
  let unsure: number | undefined

  /** Loads the numbers. Gives whether an entry whose answer got lost has counted; nothing when that isn't known. */
  async function load() {
    await launched
    // After a logout nothing of the last member stays.
    if (!store.hasLogin) return void (tickets.value = undefined)
    const before = unsure
    const reply = await lootGetMyLog({ loot_id: Number(id()) })
    if (!isOk(reply) && !isRefusal(reply)) return
    // Some sites refuse whoever has no numbers yet.
    const held = isOk(reply) ? reply.data : []
    tickets.value = held
    if (before === undefined) return false
    unsure = undefined
    if (held.length <= before) return false
    toast('您已参与成功')
    joined()
    return true
  }
  void load()
  onReturn(load)

  async function enter() {
    if (unsure !== undefined || !tickets.value) {
      const hasCounted = await load()
      if (hasCounted === undefined) toast('网络繁忙')
      if (hasCounted !== false) return
    }
    const { length = 0 } = tickets.value ?? []
    const reply = await withSpinner(lootCreateOrder({ loot_id: id() }))
    if (isLost(reply)) {
      unsure = length
      if (await load()) return
    }
    if (!isOk(reply)) return tellRefusal(wordsOf(reply))
    toast(wordsOf(reply))
    joined()
    await load()
  }

  return {
    tickets,
    async join() {
      if ((await store.checkLogin()) && (await ask({ content: '是否确认夺宝?', confirmText: '确认' })))
        await enter()
    },
  }
}
