/*
 * Works out the label and colour that tell whether a post still takes part. Activities are settled
 * first, from their own words or else their dates, then questions, then questionnaires; other
 * posts have no status. The time can be passed in, and is the site's clock otherwise.
 */
import { activeStatus, isActivity, isQuestion, isQuestionnaire } from '@/api/recordRules'
import type { EventSummary, PostRecord } from '@/api/records'
import { isOn } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { parseTime } from '@/kit/format'

interface Status {
  title: string
  color: string
}

const grey = '#8c8c8c'
const events: Record<ReturnType<typeof activeStatus>, Status> = {
  unEnrollStart: { title: '报名未开始', color: grey },
  enrollStart: { title: '报名进行中', color: '#508BFE' },
  enrollEnd: { title: '报名已截止', color: grey },
  unStart: { title: '活动未开始', color: grey },
  start: { title: '活动进行中', color: '#508BFE' },
  end: { title: '活动已结束', color: grey },
}

function eventStatus(event: EventSummary, now: number) {
  const { status_value: title, start_time, end_time } = event
  // Words sent with the activity win over its dates. The table only lends them a colour, and words
  // it doesn't know turn grey.
  if (title) return Object.values(events).find(status => status.title === title) ?? { title, color: grey }
  // Without a start or an end there is nothing to reckon from, so no status is shown.
  return start_time || end_time ? events[activeStatus(event, now)] : undefined
}

/** "无限制" isn't a time, so it never ends. */
export const isQuestionnaireOver = ({ question }: PostRecord, now = siteNow()) =>
  now > parseTime(question?.end_time_show)

/** The status of a question, a questionnaire or an activity: whether members can still take part. */
export function getStatus(post: PostRecord, now = siteNow()): Status | undefined {
  const { answer, event } = post
  if (isActivity(post)) return event && eventStatus(event, now)
  if (isQuestion(post)) {
    const open = answer && isOn(answer.show_answer_input)
    return { title: open ? '问题待回答' : '问题已解决', color: '#BC50FE' }
  }
  if (!isQuestionnaire(post)) return undefined
  return { title: isQuestionnaireOver(post, now) ? '问卷已结束' : '问卷进行中', color: '#FF794D' }
}
