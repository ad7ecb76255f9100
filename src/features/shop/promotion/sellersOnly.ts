import { infoOf, isOk, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { routerTo } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'

/** Whoever doesn't sell for the site is told so and led away; everything else is the caller's. */
export function useSellersOnly() {
  const goOn = useGoingOn()
  return function sellersOnly<Data>(call: () => Promise<Reply<Data>>) {
    return async () => {
      const reply = await call()
      if (!isOk(reply) && /^请先成为分销商！?$/.test(infoOf(reply))) {
        toast('请先成为分销商！')
        void goOn(() => routerTo({ url: '/pages/user/index' }), { after: 1000 })
      }
      return reply
    }
  }
}
