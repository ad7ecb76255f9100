import type { Member } from '../seed'
import { publicFile } from '../pictures'
import { addEntry } from '../shop/money'
import { knownMembers } from '../seed/known'
import { type Task, tasks } from '../seed/tasks'
import { perSite, type Site } from '../site'
import type { Sums } from '../sums'
import { isNew } from '../seed/members'

const hour = 3_600_000

/** How many days the site is ahead, so that tests needn't wait for a week. */
export const clock = perSite(() => ({ daysAhead: 0 }))

/** Days are numbered and begin at midnight in China. */
export const today = (site: Site) => Math.floor((Date.now() + 8 * hour) / (24 * hour)) + clock(site).daysAhead

/** The days on which members have signed in, and how often they have done each task. */
const allSignedDays = perSite(() => new Map<number, Set<number>>())
const taskCounts = perSite(() => new Map<string, number>())

/** The days on which a member has signed in. The ordinary member did so on the last three. */
export function signedDays(site: Site, uid: number) {
  const now = today(site)
  const days =
    allSignedDays(site).get(uid) ?? new Set(uid === knownMembers.member ? [now - 3, now - 2, now - 1] : [])
  allSignedDays(site).set(uid, days)
  return days
}

/** How many days in a row a member has signed in, up to today, or to yesterday when today's is still to come. */
export function streakOf(site: Site, uid: number) {
  const days = signedDays(site, uid)
  const last = days.has(today(site)) ? today(site) : today(site) - 1
  let length = 0
  while (days.has(last - length)) length += 1
  return length
}

/** The name of a task's counter. Daily tasks begin anew each day, all others are done once. */
const keyOf = (site: Site, uid: number, { kind, flag }: Task) =>
  `${kind === 1 ? today(site) : ''} ${uid} ${flag}`

/** How often a member has done a task. */
export function progressOf(site: Site, member: Member, task: Task) {
  if (task.flag === levelTask) return member.level
  return taskCounts(site).get(keyOf(site, member.uid, task)) ?? (isNew(member) ? 0 : (task.done ?? 0))
}

const levelTask = 'dengji'

/** Gives a member their reward. When it lifts them to a certain level, that may complete a task. */
export function reward(site: Site, member: Member, sums: Sums, info: string) {
  const before = member.level
  addEntry(site, member, sums, { info })
  const task = tasks.find(({ flag }) => flag === levelTask)
  const wanted = Number(task?.require)
  if (task && before < wanted && member.level >= wanted)
    addEntry(site, member, task.gives, { info: task.name })
}

/** Counts towards the task of that flag, and pays for it when it is done. False when there is nothing left to do. */
export function countDeed(site: Site, member: Member, flag: string) {
  const task = tasks.find(task => task.flag === flag)
  if (!task) return false
  const done = progressOf(site, member, task) + 1
  if (done > Number(task.require)) return false
  taskCounts(site).set(keyOf(site, member.uid, task), done)
  if (done === Number(task.require)) reward(site, member, task.gives, task.name)
  return true
}

/** New members are asked for a picture and a signature of their own. */
export function countProfile(site: Site, member: Member) {
  if (member.signature && member.avatar?.startsWith(publicFile('member/'))) countDeed(site, member, 'ziliao')
}
