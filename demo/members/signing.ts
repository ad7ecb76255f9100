import type { Member } from '../seed'
import { addEntry } from '../shop/money'
import { knownMembers } from '../seed/known'
import { tasks } from '../seed/tasks'
import { perSite, type Site } from '../site'

const hour = 3_600_000

/** The site can be some days ahead, so that a week passes quickly. */
export const clock = perSite(() => ({ daysAhead: 0 }))

/** Days are numbered and begin at midnight in China. */
export const today = (site: Site) => Math.floor((Date.now() + 8 * hour) / (24 * hour)) + clock(site).daysAhead

/** When members have signed in, and how often they have done today what a task asks for. */
const allSignedDays = perSite(() => new Map<number, Set<number>>())
const deeds = perSite(() => new Map<string, number>())

/** The days on which a member has signed in. The ordinary member did so on the last three. */
export function signedDays(site: Site, uid: number) {
  const now = today(site)
  const days =
    allSignedDays(site).get(uid) ?? new Set(uid === knownMembers.member ? [now - 3, now - 2, now - 1] : [])
  allSignedDays(site).set(uid, days)
  return days
}

/** Days in a row, up to today or, as long as today is open, yesterday. */
export function streakOf(site: Site, uid: number) {
  const days = signedDays(site, uid)
  const last = days.has(today(site)) ? today(site) : today(site) - 1
  let length = 0
  while (days.has(last - length)) length += 1
  return length
}

const keyOf = (site: Site, uid: number, flag: string) => `${today(site)} ${uid} ${flag}`

/** How often a member has done today what a task asks for. */
export const doneToday = (site: Site, uid: number, flag: string) =>
  deeds(site).get(keyOf(site, uid, flag)) ?? tasks.find(task => task.flag === flag)?.done ?? 0

/** Counts towards the task of that flag, and pays for it when it is done. False when there is nothing left to do. */
export function countDeed(site: Site, member: Member, flag: string) {
  const task = tasks.find(task => task.flag === flag)
  const done = doneToday(site, member.uid, flag) + 1
  if (!task || done > Number(task.require)) return false
  deeds(site).set(keyOf(site, member.uid, flag), done)
  if (done === Number(task.require)) addEntry(site, member, task.gives, { info: task.name })
  return true
}
