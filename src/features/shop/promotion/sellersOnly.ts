import { isOk, reasonOf, type Reply } from '@/api/reply'
import { routerTo } from '@/store/wayfinding'
import { useTurningAway } from '@/ui/useGoingOn'

/** For pages of members who sell for the site: wraps their calls, and leads everybody else away. */
export function useSellersOnly() {
  const turnAway = useTurningAway()
  return function sellersOnly<Data>(call: () => Promise<Reply<Data>>) {
    return async () => {
      const reply = await call()
      if (!isOk(reply) && /^请先成为分销商！?$/.test(reasonOf(reply)))
        turnAway('请先成为分销商！', () => routerTo({ url: '/pages/user/index' }))
      return reply
    }
  }
}
