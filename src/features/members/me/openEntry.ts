import { push } from '@/kit/navigation'
import { removeItem, setItem } from '@/kit/storage'
import { useStore } from '@/store/root'
import { navToLoginUrl } from '@/store/wayfinding'
import type { Entry } from './entries'

/** Lists of orders begin at the tab that is stored here, whoever opens them. */
const orderTabKey = 'routerParam'

export async function openEntry({ address, forMembers, orderTab }: Entry) {
  if (forMembers && !useStore().hasLogin) return navToLoginUrl()
  if (orderTab === undefined) removeItem(orderTabKey)
  else setItem(orderTabKey, { state: orderTab })
  await push(address)
}
