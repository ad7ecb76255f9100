import { onBeforeUnmount } from 'vue'
import { topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'

/** For a sheet that opens by itself, after 3 s: never on another page, or over a sheet or question. */
export function useInvitation(open: () => unknown) {
  const page = usePage()
  const isBusy = () => topPage.value !== page || page.layers.length > 0
  const timer = setTimeout(() => isBusy() || open(), 3000)
  onBeforeUnmount(() => clearTimeout(timer))
}
