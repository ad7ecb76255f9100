import { shallowRef } from 'vue'
import { appAddress } from '@/kit/address'
import { onAppShow, whenIdle } from '@/kit/life'
import { request } from '@/kit/network'

/** When the page was opened, in the site's time. */
const opened = shallowRef<number>()

/**
 * Each answer tells the site's time in its header `Date`. One that took long, or that was kept, tells an earlier one. A
 * back end at another address hides the header: then the server that the app comes from tells it.
 */
export function noteSiteTime(date?: string) {
  if (!date) return askOwnServer()
  const told = Date.parse(date) - performance.now()
  if (told > (opened.value ?? 0) + 2000) opened.value = told
}

let isAsked = false
function askOwnServer() {
  if (isAsked) return
  isAsked = true
  whenIdle(async () => {
    const answer = await request({ url: appAddress.pathname, fresh: true }).catch(() => {})
    if (answer) noteSiteTime(answer.header.date)
  })
}
// While some phones sleep, `performance.now()` stands still.
onAppShow(() => {
  if (!isAsked) return
  isAsked = false
  askOwnServer()
})

/** The site's time as it has told it, in ms; missing until then. */
export const toldSiteTime = () => opened.value && opened.value + performance.now()

/** The time with which to compare those of the back end: the phone's own clock may be hours off. */
export const siteNow = () => toldSiteTime() ?? Date.now()
