import { shallowRef } from 'vue'
import { type DrawTicket, lootCreateOrder, lootGetMyLog } from '@/api/boxes'
import { type Id, isOk, isRefusal, partOf, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { onReturn } from '@/kit/page'
import { launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { doOnce } from '@/ui/doOnce'
import { withSpinner } from '@/ui/withSpinner'

/** The member's numbers in a draw; each further one costs points. */
export function useDrawEntry(id: () => Id, joined: () => void) {
  const store = useStore()
  /** Missing until they are known. */
  const tickets = shallowRef<DrawTicket[]>()
  const askForTickets = () => lootGetMyLog({ loot_id: Number(id()) })

  async function load() {
    await launched
    // After a logout nothing of the last member stays.
    if (!store.hasLogin) return void (tickets.value = undefined)
    const reply = await askForTickets()
    // Some sites refuse whoever has no numbers yet.
    if (isOk(reply) || isRefusal(reply)) tickets.value = isOk(reply) ? reply.data : []
  }
  void load()
  onReturn(load)

  async function enter() {
    const reply = await withSpinner(
      doOnce(`draw ${id()}`, {
        traces: () => partOf(askForTickets(), known => known.map(({ num }) => num)),
        send: open => open(lootCreateOrder)({ loot_id: id() }),
      }),
    )
    if (!reply) return
    if (!isOk(reply)) return toast(wordsOf(reply))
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
