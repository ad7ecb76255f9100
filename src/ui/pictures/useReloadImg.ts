import { emit } from '@/kit/events'
import { onPageHide, onPageShow } from '@/kit/page'

/** Pictures that were still to be loaded when the page was left are there when the member comes back. */
export function useReloadImg() {
  let left = false
  onPageHide(() => (left = true))
  onPageShow(() => {
    if (left) emit('reloadImg', undefined)
    left = false
  })
}
