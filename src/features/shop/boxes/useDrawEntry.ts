import { shallowRef } from 'vue'
import { isOld } from '@/api/asked'
import { type DrawRecord, type DrawTicket, lootCreateOrder, lootGetInfo, lootGetMyLog } from '@/api/boxes'
import { isOk, isRefusal, partOf, reasonOf, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { onReturn } from '@/kit/page'
import { launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { doOnce } from '@/ui/doOnce'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'

/** The member's numbers in a draw; each further one costs points. */
export function useDrawEntry(draw: () => DrawRecord, renew: () => void) {
  const store = useStore()
  const id = () => draw().id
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
    toast(wordsOf(reply))
    if (!isOk(reply)) return
    renew()
    await load()
  }

  /** Asks with the price of now. If the question stood there for long, it is asked anew when the price has changed. */
  async function isAgreed() {
    let agreed = ''
    for (;;) {
      const reply = await unlessLeft(lootGetInfo({ id: id() }))
      if (!reply) return false
      if (!isOk(reply)) return void toast(reasonOf(reply))
      const { score, flag_name } = reply.data
      if (Number(score) !== Number(draw().score)) renew()
      const content = `需要${score}${flag_name}，是否确认夺宝?`
      if (content === agreed) return true
      if (!(await ask({ content, confirmText: '确认' }))) return false
      if (!isOld(reply.data)) return true
      agreed = content
    }
  }

  return {
    tickets,
    async join() {
      if ((await store.checkLogin()) && (await isAgreed())) await enter()
    },
  }
}
