/*
 * Runs the daily sign-in with its rewards, and lists tasks with the member's progress. Days are
 * whole numbers, and the signed ones are kept as a set for each member, from which both the week's
 * view and the streak are read. Sign-in records the day first, then works out the streak and pays
 * the gains that depend on it.
 */
import type { ScoreType, SignedIn, TaskRecord } from '@/api/signIn'
import { belongingsOf, isMember } from '../members/belongings'
import { type Paths, flag, loggedIn, ok, refuseInWords } from '../call'
import { tasks } from '../seed/tasks'
import { clock, countDeed, progressOf, reward, signedDays, streakOf, today } from '../members/signing'
import { type Score, scores, usualScores } from '../sums'

/** Signing in for the day, and the tasks. */
export const signing: Paths = {
  /** From Monday to Sunday. */
  'vyapi/user/getSignList': call => {
    const { uid } = loggedIn(call)
    const now = today(call.site)
    // Goes back to the Monday of this week, given that day 0 is a Thursday. For day 10, a Sunday,
    // (10 + 3) % 7 is 6, so Monday is day 4.
    const monday = now - ((now + 3) % 7)
    const days = signedDays(call.site, uid)
    const sign_list = Array.from({ length: 7 }, (_, index) => ({ sign: flag(days.has(monday + index)) }))
    return ok({ sign_list, sign_count: streakOf(call.site, uid) })
  },
  'vyapi/user/qiandao': call => {
    const member = loggedIn(call)
    const days = signedDays(call.site, member.uid)
    // One sign-in a day: without this stop a second call would pay the reward again.
    if (days.has(today(call.site))) return { ...refuseInWords('今日已签到'), code: 400 }
    // Today has to be in the set before the streak is read, or the reward would be based on the
    // days before it.
    days.add(today(call.site))
    const streak = streakOf(call.site, member.uid)
    const times = isMember(belongingsOf(call.site, member)) ? 2 : 1
    // On day 3 `score1` is 5 + 3 = 8, or 16 for a paying `isMember` account; from day 7 on it
    // stays at 12 or 24. `score2` gives 5 on days 7, 14 and so on, otherwise 0. Only `score1` is
    // doubled.
    const gains: [Score, number][] = [
      ['score1', (5 + Math.min(streak, 7)) * times],
      ['exp', 10],
      ['score2', streak % 7 ? 0 : 5],
    ]
    reward(call.site, member, Object.fromEntries(gains), '签到')
    const answer: SignedIn = {
      jifen: gains.map(([score, one]) => ({ name: scores[score], one })),
      scores: gains.map(([flag, num]) => ({ flag, num })),
    }
    return ok(answer)
  },
  'vyapi/user/jifentype': () =>
    ok(usualScores.map((flag): ScoreType => ({ name: scores[flag], flag, status: 1 }))),

  'vyapi/user/renwu/leixing/*': call => {
    const member = loggedIn(call)
    const list = tasks.filter(({ kind }) => kind === Number(call.fields.value))
    return ok(
      list.map((task): TaskRecord => {
        const { flag, name, explain, icon, require, url = '', adv_id } = task
        // The counter is sent under the task's own flag: 2 for `guanzhu` becomes `guanzhu: 2`, and
        // 3 becomes the text "3".
        const done = progressOf(call.site, member, task)
        // Some counters are sent as texts, and those of tasks that nobody has begun are missing.
        const progress = done && { [flag]: done === 3 ? '3' : done }
        return { name, explain, icon, jifenflag: flag, require, url, adv_id, ...progress }
      }),
    )
  },
  'vyapi/user/zidingyi': call => {
    const member = loggedIn(call)
    return ok(countDeed(call.site, member, String(call.fields.jifenflag)) ? 20000 : '任务已完成')
  },
  'vyapi/user/addWatchAdvLog': call =>
    countDeed(call.site, loggedIn(call), 'guankanguanggao')
      ? ok('')
      : { ...refuseInWords('今日观看次数已用完'), code: 400 },

  'demo/day': ({ site, fields }) => ok((clock(site).daysAhead += Number(fields.days) || 1)),
}
