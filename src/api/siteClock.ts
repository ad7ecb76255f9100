import { shallowRef } from 'vue'
import { appAddress } from '@/kit/address'
import { onAppShow, whenIdle } from '@/kit/life'
import { sendRequest } from '@/kit/network'

/** How far the site's clock is ahead of the phone's, in ms; missing until the site has told its time. */
const ahead = shallowRef<number>()
const aheadBy = (date: string) => Date.parse(date) - Date.now()

/**
 * Each answer tells the site's time in its header `Date`. One that took long, or that was kept, tells an earlier one. A
 * back end at another address hides the header: then the server that the app comes from tells it.
 */
export function noteSiteTime(date?: string) {
  if (!date) return askOwnServer()
  if (aheadBy(date) > (ahead.value ?? -Infinity) + 200) ahead.value = aheadBy(date)
}

let isAsked = false
function askOwnServer() {
  if (isAsked) return
  isAsked = true
  whenIdle(async () => {
    const answer = await sendRequest({ url: appAddress.pathname, fresh: true }).catch(() => {})
    if (answer?.header.date) ahead.value = aheadBy(answer.header.date)
  })
}
/** Meanwhile the phone's clock may have been set. */
onAppShow(() => {
  isAsked = false
  askOwnServer()
})

/** Turns a time of the phone's clock into the site's. */
export const toSiteTime = (time: number) => time + (ahead.value ?? 0)

/** The time with which to compare those of the back end: the phone's own clock may be hours off. */
export const siteNow = () => toSiteTime(Date.now())

/** Whether the site has told its time: until then it is taken to be the phone's. */
export const knowsSiteTime = () => ahead.value !== undefined
