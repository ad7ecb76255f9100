import { computed } from 'vue'
import { isOld } from '@/api/asked'
import { type DrawRecord, type DrawTicket, lootCreateOrder, lootGetInfo, lootGetMyLog } from '@/api/boxes'
import { isOk, isRefusal, okReply, partOf, reasonOf, type Reply, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { doOnce } from '@/ui/doOnce'
import { unlessLeft } from '@/ui/unlessLeft'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { withSpinner } from '@/ui/withSpinner'

/** The member's numbers in a draw; each further one costs points. */
export function useDrawEntry(draw: () => DrawRecord, renew: () => void) {
  const store = useStore()
  const id = () => draw().id
  async function askForTickets(): Promise<Reply<DrawTicket[]>> {
    const reply = await lootGetMyLog({ loot_id: Number(id()) })
    // Some sites refuse whoever has no numbers yet.
    return isRefusal(reply) ? okReply([]) : reply
  }
  const own = useQuery(askForTickets, { when: () => store.hasLogin, renews: true })

  async function enter() {
    const reply = await withSpinner(
      doOnce(`draw ${id()}`, {
        traces: () => partOf(askForTickets(), known => known.map(({ num }) => num)),
        ifTwice: '这次参与被记录了两次，积分可能多扣，请联系客服核对',
        send: open => open(lootCreateOrder)({ loot_id: id() }),
      }),
    )
    if (!reply) return
    toast(wordsOf(reply))
    if (!isOk(reply)) return
    renew()
    await own.renew()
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
    /** Missing until they are known, and for guests. */
    tickets: computed(() => (store.hasLogin ? ifKnown(own.now) : undefined)),
    async join() {
      if ((await store.checkLogin()) && (await isAgreed())) await enter()
    },
  }
}
