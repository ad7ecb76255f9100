/*
 * Presents a site's questionnaires to a viewer and decides who may answer them. No status is
 * stored: it is worked out on each read from the post that a questionnaire hangs on, and `isOpen`
 * and the summary both go through that same step. The summary and the detail are built afresh from
 * the questionnaire and change nothing in it. Whether somebody may answer is a separate question
 * from whether the questionnaire is open, so a caller that needs both has to ask both.
 */
import type { QuestionnaireSummary } from '@/api/records'
import { flag } from '../call'
import type { Viewer } from '../members/people'
import { departments } from '../seed/departments'
import { type Questionnaire, seedQuestionnaires } from '../seed/questionnaires'
import { perSite } from '../site'
import { dateTime, seconds } from '../time'

export const questionnairesOf = perSite(({ community }) => seedQuestionnaires(community.posts))

/**
 * An end of 0 counts as no end, just like a missing one.
 */
const endText = ({ ends }: Questionnaire) => (ends ? dateTime(ends) : '无限制')

/** A draft has no post yet; a deleted post takes its questionnaire with it. */
function statusOf({ site }: Viewer, { post }: Questionnaire) {
  if (!post) return 3
  const known = site.community.posts.find(({ id }) => id === post)
  // A post that still has `review` set gives a status other than 1, so `isOpen` is false until
  // that is gone.
  return known ? flag(!known.review) : -1
}

export const isOpen = (viewer: Viewer, questionnaire: Questionnaire) => statusOf(viewer, questionnaire) === 1

export const submissionOf = ({ member }: Viewer, { submissions }: Questionnaire) =>
  submissions.find(({ by }) => by === member?.uid)

/** A questionnaire as posts have it. */
export function questionnaireSummary(viewer: Viewer, questionnaire: Questionnaire): QuestionnaireSummary {
  const { id, title, content, image, cover_mode, fid, ends, problems, submissions } = questionnaire
  const { power_choose, message_type } = questionnaire
  return {
    id,
    title,
    content,
    image,
    cover_mode,
    fid,
    status: statusOf(viewer, questionnaire),
    end_time: seconds(ends),
    end_time_show: endText(questionnaire),
    post_count: submissions.length,
    problem_count: problems.length,
    is_answer: flag(submissionOf(viewer, questionnaire)),
    power_choose,
    message_type,
    is_show: flag(questionnaire.is_show),
    anonymous: flag(questionnaire.anonymous),
    is_anonymous: flag(questionnaire.is_anonymous),
    is_edit_power: flag(questionnaire.is_edit_power),
    allow_rely: flag(questionnaire.allow_rely),
    allow_rely_anonymous: flag(questionnaire.allow_rely_anonymous),
  }
}

/** A questionnaire as members who answer it see it. */
export function questionnaireDetail(viewer: Viewer, questionnaire: Questionnaire) {
  const { title, content, image, by, anonymous, created, post } = questionnaire
  // A guest has no uid and so never equals the author, which keeps an anonymous author hidden from
  // guests too. Name and uid are masked together, since either one alone would tell who it is.
  const isHidden = anonymous && viewer.member?.uid !== by
  return {
    title,
    content,
    image,
    create_time: dateTime(created),
    end_time: endText(questionnaire),
    nickname: isHidden ? '匿名用户' : viewer.site.member(by)?.nickname,
    uid: isHidden ? 0 : by,
    is_anonymous: questionnaire.is_anonymous ? '是' : '否',
    is_show: flag(questionnaire.is_show),
    is_edit_power: flag(questionnaire.is_edit_power),
    thread: post ?? 0,
  }
}

/** The members of a department and of all below it. */
const peopleBelow = (id: number): number[] =>
  departments
    .filter(department => department.id === id || department.above === id)
    .flatMap(department => (department.id === id ? department.members : peopleBelow(department.id)))

export function mayAnswer({ site }: Viewer, questionnaire: Questionnaire, uid: number) {
  const { by, users, power_choose, fid } = questionnaire
  const limited = questionnaire.departments
  // Named people or departments replace `power_choose` altogether. With `users` [7], no
  // departments and `power_choose` 4, member 9 is turned down even when following the author. A
  // department lets in the members of those below it as well.
  if (limited.length || users.length)
    return users.includes(uid) || limited.some(id => peopleBelow(id).includes(uid))
  if (power_choose === 3) return !!site.forum(fid)?.members.has(uid)
  if (power_choose === 4) return site.follows.has(uid, by)
  // 5 leaves only the author; a value not handled above lets everybody in.
  return power_choose !== 5 || uid === by
}
