import { computed, onBeforeUnmount, ref, watch } from 'vue'
import { knowsSiteTime, siteNow } from '@/api/siteClock'
import { twoDigits } from '@/kit/format'
import { onPageHide, onPageShow } from '@/kit/page'

/** Whole seconds in days, hours, minutes and seconds. */
const partsOf = (seconds: number) => ({
  days: Math.floor(seconds / 86_400),
  hours: twoDigits(Math.floor(seconds / 3600) % 24),
  minutes: twoDigits(Math.floor(seconds / 60) % 60),
  seconds: twoDigits(seconds % 60),
})

export type TimeLeft = ReturnType<typeof partsOf>

/**
 * A countdown to a moment, given in ms. It stands still while another page covers this one. `over` is called when the
 * time is up, or when the member comes back later. It reads the clock each time: phones stop the timers of sleeping
 * apps.
 */
export function useTimeLeft(end: () => number | undefined, over: () => unknown) {
  const now = ref(siteNow())
  let timer: ReturnType<typeof setTimeout> | undefined
  let isCovered = false
  const left = computed(() => {
    const moment = end()
    return moment === undefined ? undefined : Math.max(0, Math.floor((moment - now.value) / 1000))
  })

  function count() {
    clearTimeout(timer)
    const moment = end()
    if (isCovered || moment === undefined) return
    now.value = siteNow()
    if (now.value >= moment) return void over()
    // Counts on just after the next full second.
    timer = setTimeout(count, ((moment - now.value) % 1000) + 1)
  }
  watch([end, knowsSiteTime], count, { immediate: true })
  onPageShow(() => {
    isCovered = false
    count()
  })
  onPageHide(() => {
    isCovered = true
    clearTimeout(timer)
  })
  onBeforeUnmount(() => clearTimeout(timer))

  return computed(() => (left.value === undefined ? undefined : partsOf(left.value)))
}
