import { isOk, reasonOf, type Reply } from '@/api/reply'
import { routerTo } from '@/store/wayfinding'
import { useTurningAway } from '@/ui/useGoingOn'

/** A call for members who sell for the site. It leads everybody else away from the page. */
export function useSellersOnly<Sent extends unknown[], Data>(call: (...sent: Sent) => Promise<Reply<Data>>) {
  const turnAway = useTurningAway()
  return async (...sent: Sent) => {
    const reply = await call(...sent)
    if (!isOk(reply) && /^请先成为分销商！?$/.test(reasonOf(reply)))
      turnAway('请先成为分销商！', () => routerTo({ url: '/pages/user/index' }))
    return reply
  }
}
