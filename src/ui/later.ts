import { type AsyncComponentLoader, type Component, defineAsyncComponent, nextTick, shallowRef } from 'vue'
import { toast } from '@/kit/dialogs'
import { unlessLeft } from './unlessLeft'

/** A component whose code comes after the page's own. While the network is lost, it is asked for again and again. */
export const later = <Part extends Component>(loader: AsyncComponentLoader<Part>) =>
  defineAsyncComponent({ loader, onError: (_, retry) => setTimeout(retry, 2000) })

/**
 * A component whose code comes when it is first needed, such as a sheet: draw `part` once it is there, with `drawn` as its
 * `:ref`. `ready` gives what it exposes, or nothing when the member has gone on meanwhile, or when the network is lost,
 * which they are told.
 */
export function useOnDemand<Exposed>(load: () => Promise<Component>) {
  const part = shallowRef<Component>()
  const drawn = shallowRef<Exposed>()
  return {
    get part() {
      return part.value
    },
    drawn,
    async ready() {
      part.value ??= (await unlessLeft(load().catch(() => toast('网络繁忙')))) || undefined
      await nextTick()
      return drawn.value
    },
  }
}
