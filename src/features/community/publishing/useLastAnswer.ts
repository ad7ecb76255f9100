import { onBeforeUnmount, shallowRef } from 'vue'
import { isOk, type Reply } from '@/api/reply'
import { onNetworkBack } from '@/kit/network'
import { onPageShow } from '@/kit/page'
import { useCache } from '@/store/cache'

/**
 * What a call brings for an editor: its answer of the last time is there at once. When none comes it is asked for again
 * as soon as the network is back, or the member comes back to the page.
 */
export function useLastAnswer<Data>(name: string, load: () => Promise<Reply<Data>>) {
  const cache = useCache()
  const data = shallowRef(cache.get<Data>(name))
  let isNew = false

  async function ask() {
    if (isNew) return
    const reply = await load()
    if (!isOk(reply)) return
    isNew = true
    data.value = reply.data
    cache.set({ name, value: reply.data })
  }
  onPageShow(ask)
  onBeforeUnmount(onNetworkBack(ask))
  return data
}
