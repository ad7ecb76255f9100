import { computed, onBeforeUnmount, ref } from 'vue'
import { isOn } from '@/api/reply'
import { wait } from '@/kit/life'
import { switchTab } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { homePage, isMiniProgramLink, openLink } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'

/** Nobody waits longer than this (ms) for an advert and its picture. */
const longestWait = 2000

/** The advert that the app opens with; goes on to the home tab when its time is over or when there is none. */
export function useOpenAdvert() {
  const store = useStore()
  /** The seconds left. The advert shows as soon as they are set. */
  const sec = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  onBeforeUnmount(stop)

  const goOn = useGoingOn()
  const skip = () => goOn(() => switchTab(homePage))

  async function start() {
    const late = wait(longestWait)
    await Promise.race([store.getOpenAdvStore(), late])
    const { status, time, cover } = store.openAdv
    if (!isOn(status) || !(Number(time) > 0) || store.isJumpPost) return skip()
    sec.value = Math.ceil(Number(time))
    if (!cover) return begin()
    await late
    if (!timer) void skip()
  }
  void start()

  /** Starts the countdown when the picture is there. */
  function begin() {
    stop()
    // While another page covers the advert, it stops at its last second, and goes on when it is in sight again.
    timer = setInterval(() => (sec.value > 1 ? sec.value-- : skip()), 1000)
  }

  async function follow() {
    stop()
    const { url = '', target } = store.openAdv.url || {}
    // Without a target, or with one that can't be opened here, the advert stays until it is skipped.
    if (url && !isMiniProgramLink(url)) await switchTab(homePage)
    await openLink(url, { blank: target === 'blank' })
  }

  return { openAdv: computed(() => (sec.value ? store.openAdv : undefined)), sec, begin, skip, follow }
}
