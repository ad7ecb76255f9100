import { onBeforeUnmount } from 'vue'
import { onPageHide, onPageShow } from './page'

/** Does something every so many ms, as long as no other page covers this one. */
export function whileShown(pause: number, act: () => unknown) {
  let timer = setInterval(act, pause)
  const stop = () => clearInterval(timer)
  onPageShow(() => {
    stop()
    timer = setInterval(act, pause)
  })
  onPageHide(stop)
  onBeforeUnmount(stop)
}
