import { shallowRef } from 'vue'

/** When the page was opened, in the site's time. */
const opened = shallowRef<number>()

/** Each answer tells the site's time in its header `Date`. One that took long, or that was kept, tells an earlier one. */
export function noteSiteTime(date = '') {
  const told = Date.parse(date) - performance.now()
  if (told > (opened.value ?? 0) + 2000) opened.value = told
}

/** The site's time as it has told it, in ms; missing before its first answer, and where the app may not read it. */
export const toldSiteTime = () => opened.value && opened.value + performance.now()

/** What the back end's times are compared with: the phone's own clock may be hours off. */
export const siteNow = () => toldSiteTime() ?? Date.now()
