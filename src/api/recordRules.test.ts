/*
 * Checks the rules for events, attachments, memberships and post texts with tables of cases. The
 * current time is passed in as an argument, so no result depends on the day the tests run or on
 * the site's clock.
 */
import { expect, test } from 'vitest'
import { parseTime } from '@/kit/format'
import { activeStatus, attachmentName, contentOrSummary, isRunning, postTitle } from './recordRules'
import type { PostRecord } from './records'

/**
 * The gap between enrolment and start lets the table reach all five phases.
 */
const event = {
  enroll_start_time: '2025-03-01 08:00:00',
  enroll_end_time: '2025-03-05 08:00:00',
  start_time: '2025-03-10 08:00:00',
  end_time: '2025-03-11 08:00:00',
}
const { start_time, end_time } = event

// On 6 March enrolment has ended, hence "enrollEnd"; without enrolment times each comparison with
// them must be false, which leaves "unStart".
test.each([
  ['2025-02-28', 'unEnrollStart', 'unStart'],
  ['2025-03-02', 'enrollStart', 'unStart'],
  ['2025-03-06', 'enrollEnd', 'unStart'],
  ['2025-03-10 12:00', 'start', 'start'],
  ['2025-03-12', 'end', 'end'],
])('on %s an event is in %s, without enrolment in %s', (day, phase, withoutEnrolment) => {
  const now = parseTime(day)
  expect(activeStatus(event, now)).toBe(phase)
  expect(activeStatus({ start_time, end_time }, now)).toBe(withoutEnrolment)
})

// The last row shows that the suffix is compared without regard to case and isn't added twice.
test.each([
  [{ name: 'a.pdf' }, 'a.pdf'],
  [{ fileName: 'a', fileFormat: '.pdf' }, 'a.pdf'],
  [{ name: 'a.PDF', fileFormat: '.pdf' }, 'a.PDF'],
])('%j is named %s', (file, name) => expect(attachmentName(file)).toBe(name))

// `expire_time` is in seconds and `now` in milliseconds: 100000 is second 100, so 99 is over and
// 101 still runs. A `finite` of "0" makes the time irrelevant, and an expiry time alone is enough
// for a membership.
test.each([
  [undefined, false],
  [{}, false],
  [{ id: 1, finite: 1, expire_time: 99 }, false],
  [{ id: 1, finite: 1, expire_time: '101' }, true],
  [{ id: 1, finite: '0', expire_time: 99 }, true],
  [{ id: 1 }, true],
  [{ finite: 1, expire_time: 101 }, true],
] as const)('of the membership %o it is %s that it runs', (membership, runs) => {
  expect(isRunning(membership, 100_000)).toBe(runs)
})

const questionnaire = { title: '问卷标题', content: '问卷说明' }

// A questionnaire's title wins in any post with a `qid` other than 0, its content only in type 11.
test.each([
  ['a post', {}, '标题', '正文'],
  ['a card that knows only the summary', { content: undefined }, '标题', '摘要'],
  ['a questionnaire', { type: 11, qid: 3, question: questionnaire }, '问卷标题', '问卷说明'],
  ['a post that carries a questionnaire', { qid: 3, question: questionnaire }, '问卷标题', '正文'],
  ['a post without one', { qid: 0, question: questionnaire }, '标题', '正文'],
] as [string, Partial<PostRecord>, string, string][])('%s', (_, fields, title, content) => {
  // `fields` comes last, so an explicit `content: undefined` removes the default text and the
  // summary is used.
  const post: Partial<PostRecord> = { type: 1, title: '标题', summary: '摘要', content: '正文', ...fields }
  expect([postTitle(post), contentOrSummary(post)]).toEqual([title, content])
})
