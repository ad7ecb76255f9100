import { ref, shallowRef } from 'vue'
import { type DrawTicket, lootCreateOrder, lootGetMyLog } from '@/api/boxes'
import { type Id, isLost, isOk, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { answered } from '@/ui/answered'
import { singly } from '@/ui/singly'

/** The member's numbers in a draw; each further one costs points. */
export function useDrawEntry(id: () => Id, joined: () => void) {
  const store = useStore()
  /** Missing until they are known. */
  const tickets = shallowRef<DrawTicket[]>()
  const isBusy = ref(false)
  /** So many there were when an entry had no answer: it may have counted. */
  let unsure: number | undefined

  async function load() {
    await launched
    if (!store.hasLogin) return false
    const reply = await lootGetMyLog({ loot_id: Number(id()) })
    if (isOk(reply)) tickets.value = reply.data
    return isOk(reply)
  }
  void load()

  async function enter() {
    // What is known now tells later whether an entry without an answer has counted.
    if ((unsure !== undefined || !tickets.value) && !(await load())) return toast('网络繁忙')
    const { length = 0 } = tickets.value ?? []
    if (unsure !== undefined) {
      const hasCounted = length > unsure
      unsure = undefined
      if (hasCounted) {
        joined()
        return toast('您已参与成功')
      }
    }
    const reply = await answered(lootCreateOrder({ loot_id: id() }))
    if (isLost(reply)) unsure = length
    toast(wordsOf(reply))
    if (!isOk(reply)) return
    joined()
    await load()
  }

  return {
    tickets,
    isBusy,
    join: singly(async () => {
      if (!(await store.checkLogin()) || !(await ask({ content: '是否确认夺宝?', confirmText: '确认' })))
        return
      isBusy.value = true
      await enter().finally(() => (isBusy.value = false))
    }),
  }
}
