/*
 * Runs questionnaires from writing through answering to reading the results. An author first
 * stores the title and text, then adds problems by the questionnaire's id, and the first
 * successful change of settings publishes it by making a post that the questionnaire then points
 * to. From then on access goes by the post, and forum, anonymity and comment settings are copied
 * to it. The usual way to a questionnaire is one lookup, with a stricter one on top for its author
 * and administrators. Both throw a refusal, so their callers go on without checking.
 */
import type { DepartmentNode, ProblemOption, StoredAnswer, Submitter } from '@/api/questionnaires'
import { type Call, type Paths, flag, loggedIn, ok, pageOf, Refusal, refuse, refuseInWords } from '../call'
import { askToPublish } from '../community/decisions'
import { checkAccess, postById } from '../community/posts'
import { forumById, forumRecord, mayPublish, reviewsPosts } from '../community/forums'
import { tell } from '../members/notices'
import { summaryOf } from '../members/people'
import { avatar } from '../pictures'
import {
  isOpen,
  mayAnswer,
  questionnaireDetail,
  questionnairesOf,
  questionnaireSummary,
  submissionOf,
} from '../community/questionnaires'
import { publish } from '../seed/draft'
import { departments } from '../seed/departments'
import { newQuestionnaire, type Questionnaire, type Submission } from '../seed/questionnaires'
import { dateTime, timeAgo } from '../time'
import { forbidden, ids } from '../community/writing'
import { classId } from './forum'

const text = (value: unknown) => String(value ?? '')
const on = (value: unknown) => Number(value) === 1

function found(call: Call, id: unknown): Questionnaire {
  const questionnaire = questionnairesOf(call.site).find(known => known.id === Number(id))
  const post = postById(call, questionnaire?.post)
  // Before it is published a questionnaire has no post, and then its author alone can find it.
  // Afterwards the access check of the post applies.
  if (!questionnaire || (!post && questionnaire.by !== call.member?.uid))
    throw new Refusal(refuse('问卷不存在或已删除'))
  if (post) checkAccess(call, post)
  return questionnaire
}

/** A questionnaire, for its author and the site's administrators only. */
function own(call: Call, id: unknown) {
  const { uid, admin } = loggedIn(call)
  // The lookup comes first, so even an administrator cannot reach somebody else's questionnaire
  // before it has a post.
  const questionnaire = found(call, id)
  if (questionnaire.by !== uid && !admin) throw new Refusal(refuse('没有权限操作该问卷'))
  return questionnaire
}

/**
 * Problems are sent without their questionnaire, so the holder is searched by problem id. An
 * unknown id makes own refuse, so place is never -1 here. The array is the stored one, which
 * callers splice.
 */
function ownProblem(call: Call) {
  const id = Number(call.fields.id)
  const holder = questionnairesOf(call.site).find(({ problems }) =>
    problems.some(problem => problem.id === id),
  )
  const { problems } = own(call, holder?.id)
  return { problems, place: problems.findIndex(problem => problem.id === id) }
}

function checkWords(...texts: unknown[]) {
  if (texts.join().includes(forbidden))
    throw new Refusal(refuse('内容包含违规词', { is_ai: 1, word: forbidden }))
}

// Writing one

const classNameOf = (call: Call, { fid, class_id }: Questionnaire) => {
  const forum = forumById(call, fid)
  return forum?.classes.find(name => classId(forum, name) === class_id) ?? ''
}

function dropDraft({ site }: Call, id: number) {
  const draft = site.drafts.findIndex(known => known.kind === 'question' && known.id === id)
  if (draft >= 0) site.drafts.splice(draft, 1)
}

function keepDraft(call: Call, questionnaire: Questionnaire) {
  const { id, by, title, content, image, fid, class_id } = questionnaire
  const forum = forumById(call, fid)
  // Dropping the old draft first keeps one draft for a questionnaire and moves it to the front. It
  // shares the questionnaire's id, by which it is found again.
  dropDraft(call, id)
  call.site.drafts.unshift({
    id,
    uid: by,
    kind: 'question',
    post: {
      ...questionnaireSummary(call, questionnaire),
      type: 11,
      is_weibo: 0,
      title,
      content,
      image: [image],
      video_cover: '',
      create_time: timeAgo(0),
      from: 'app',
      forum: forum && forumRecord(call, forum),
      class_id,
      class_name: classNameOf(call, questionnaire),
    },
  })
}

function add(call: Call) {
  const { uid, muted } = loggedIn(call)
  const { site, fields } = call
  if (muted) return refuseInWords('您已被禁言')
  if (!text(fields.title)) return refuseInWords('请输入标题')
  // The refusals come before a new questionnaire is stored, so a refused one leaves nothing
  // behind.
  checkWords(fields.title, fields.content)
  const forum = forumById(call, fields.fid)
  if (forum && !mayPublish(call, forum)) return refuseInWords('您没有在该版块发布的权限')
  const isNew = !Number(fields.id)
  const questionnaire = isNew ? newQuestionnaire(site.newId(), uid) : own(call, fields.id)
  if (isNew) questionnairesOf(site).push(questionnaire)
  Object.assign(questionnaire, {
    title: text(fields.title),
    content: text(fields.content),
    image: text(fields.image),
    cover_mode: text(fields.cover_mode),
    fid: forum?.id ?? 0,
    class_id: Number(fields.class_id) || 0,
  })
  // A published questionnaire passes its new forum and class on to the post. Before that a draft
  // is written when asked for.
  if (questionnaire.post) movePost(call, questionnaire)
  else if (on(fields.draft)) keepDraft(call, questionnaire)
  return ok({ id: questionnaire.id, info: '保存成功' })
}

/**
 * The post has its own copies of these settings, so whoever changes them calls this afterwards. It
 * finds the post by questionnaire.post, which must be set by then.
 */
function movePost(call: Call, questionnaire: Questionnaire) {
  const post = call.site.community.posts.find(({ id }) => id === questionnaire.post)
  if (!post) return
  const { fid, class_id, anonymous, allow_rely, allow_rely_anonymous } = questionnaire
  post.forums = fid ? [fid] : []
  post.anonymous = anonymous
  post.commentsClosed = !allow_rely
  post.anonymousComments = allow_rely_anonymous
  post.edited = Date.now()
  post.more = { ...post.more, class_id, class_name: classNameOf(call, questionnaire) }
}

/** The end as a time: a chosen one comes as "2025-03-01 08:30", a stored one in seconds. */
function endOf(time: unknown) {
  if (!time || time === '0') return 0
  // Seconds become milliseconds. A chosen time is taken as UTC+8, so 08:30 means 00:30 UTC. One
  // that cannot be read gives NaN, which the caller refuses.
  return Number(time) ? Number(time) * 1000 : Date.parse(`${text(time).replace(' ', 'T')}+08:00`)
}

/** Changes the settings. Fields that are left out stay as they are. */
function set(call: Call) {
  const { site, fields } = call
  const questionnaire = own(call, fields.id)
  if (!questionnaire.problems.length) return refuse('请先添加题目')
  const ends = 'end_time' in fields ? endOf(fields.end_time) : questionnaire.ends
  // Checked before the first assignment, so a bad end leaves all settings as they were.
  if (Number.isNaN(ends)) return refuse('截止时间有误')
  questionnaire.ends = ends
  for (const field of ['power_choose', 'message_type'] as const)
    if (field in fields) questionnaire[field] = Number(fields[field])
  for (const field of [
    'is_show',
    'anonymous',
    'is_anonymous',
    'is_edit_power',
    'allow_rely',
    'allow_rely_anonymous',
  ] as const)
    if (field in fields) questionnaire[field] = on(fields[field])
  if ('answer_department_power' in fields) questionnaire.departments = ids(fields.answer_department_power)
  if ('answer_uid_power' in fields) questionnaire.users = ids(fields.answer_uid_power)

  // The first call with at least one problem publishes. The post must be in the list and its id in
  // the questionnaire before movePost, which looks it up that way. Later calls just refresh the
  // post.
  if (!questionnaire.post) {
    const { posts } = site.community
    const forum = forumById(call, questionnaire.fid)
    const post = publish(site.newId(), {
      type: 11,
      by: questionnaire.by,
      ago: 0,
      views: 0,
      text: '',
      review: (forum && reviewsPosts(forum, questionnaire.by)) || undefined,
    })
    posts.unshift(post)
    questionnaire.post = post.id
    dropDraft(call, questionnaire.id)
    movePost(call, questionnaire)
    if (post.review) askToPublish(site, post)
    return ok({ info: post.review ? '已提交，等待审核' : '发布成功' })
  }
  movePost(call, questionnaire)
  return ok({ info: '修改成功' })
}

function addProblem(call: Call) {
  const { site, fields } = call
  const { problems } = own(call, fields.q_id)
  const options: ProblemOption[] = fields.option ? JSON.parse(text(fields.option)) : []
  if (!text(fields.title)) return refuse('请输入题目')
  if (Number(fields.type) < 2 && options.length < 2) return refuse('请至少添加两个选项')
  checkWords(fields.title, ...options.map(({ value }) => value))
  const old = problems.findIndex(({ id }) => id === Number(fields.id))
  if (Number(fields.id) && old < 0) return refuse('题目不存在或已删除')
  // An edited problem keeps its id, because stored answers are filed under it. Types 0 and 1 carry
  // options, type 3 carries score_max.
  const problem = {
    id: Number(fields.id) || site.newId(),
    type: ([0, 1, 2, 3] as const)[Number(fields.type)] ?? 0,
    title: text(fields.title),
    image: text(fields.image),
    is_required: flag(on(fields.is_required)),
    ...(Number(fields.type) < 2 && { option: options }),
    ...(Number(fields.type) === 3 && { score_max: Number(fields.score_max) }),
  } as const
  // At the end of the list there is nothing to remove, so a new problem is added there; an old one
  // is replaced where it stands.
  problems.splice(old < 0 ? problems.length : old, 1, problem)
  return ok({ info: old < 0 ? '添加成功' : '修改成功' })
}

function moveProblem(call: Call) {
  const { problems, place } = ownProblem(call)
  const other = place + (call.fields.type === 'pre' ? -1 : 1)
  if (!problems[other]) return refuse(other < 0 ? '已经是第一题了' : '已经是最后一题了')
  // The inner splice runs first and takes the problem out. With A, B, C and A moving on, B, C
  // remain and A goes in at 1: B, A, C. Moving C back gives A, C, B the same way.
  problems.splice(other, 0, ...problems.splice(place, 1))
  return ok({ info: '移动成功' })
}

// Answering one

function stored(answer: unknown, type: number): StoredAnswer {
  // Type 2 is kept as a list of texts, type 1 as chosen numbers joined by commas, such as 1,3, and
  // the rest as one number. A number of 0 counts as no answer.
  if (type === 2) return Array.isArray(answer) ? answer.map(text) : answer ? [text(answer)] : ''
  if (type === 1) return Array.isArray(answer) ? answer.join() : text(answer)
  return Number(answer) || ''
}

function answer(call: Call) {
  const member = loggedIn(call)
  const { fields } = call
  const questionnaire = found(call, fields.q_id)
  const { problems, submissions, ends } = questionnaire
  const old = submissionOf(call, questionnaire)
  if (!isOpen(call, questionnaire)) return refuse('问卷未发布或已删除')
  if (ends && ends < Date.now()) return refuse('问卷已过期')
  if (!mayAnswer(call, questionnaire, member.uid)) return refuse('您没有填写该问卷的权限')
  // A change needs an earlier submission, a first answer needs there to be none.
  if (on(fields.is_edit) ? !old : old) return refuse(old ? '您已提交过该问卷' : '您还没有提交该问卷')
  if (old && !questionnaire.is_edit_power) return refuse('该问卷提交后不能修改')

  const given: { pid: unknown; answer: unknown }[] = JSON.parse(text(fields.answer) || '[]')
  // Built from the questionnaire's problems, not from what was sent: answers to other ids are
  // dropped, and unanswered problems still get an entry.
  const answers = new Map(
    problems.map(({ id, type }) => [
      id,
      stored(given.find(({ pid }) => Number(pid) === id)?.answer, Number(type)),
    ]),
  )
  // An empty list is truthy, but toString makes it empty text, so a required problem answered with
  // no texts counts as open.
  if (problems.some(({ id, is_required }) => on(is_required) && !answers.get(id)?.toString()))
    return refuse('您有必选题未填写')
  checkWords(...answers.values())
  // Keeping the id on a change leaves links to the submission valid. Anonymity needs both the
  // member's wish and the questionnaire's permission.
  const submission: Submission = {
    id: old?.id ?? call.site.newId(),
    by: member.uid,
    anonymous: on(fields.is_anonymous) && questionnaire.is_anonymous,
    time: Date.now(),
    answers,
  }
  if (old) submissions.splice(submissions.indexOf(old), 1, submission)
  else submissions.push(submission)
  // The author is told at a first submission, not at changes, and not about their own.
  if (!old && questionnaire.by !== member.uid)
    tell(call.site, questionnaire.by, {
      title: '有人填写了你的问卷',
      content: `「${questionnaire.title}」`,
      route: 'answer_detail',
      link_id: submission.id,
    })
  return ok({ info: old ? '修改成功' : '提交成功' })
}

function withdraw(call: Call) {
  loggedIn(call)
  const questionnaire = found(call, call.fields.q_id)
  const { submissions, is_edit_power } = questionnaire
  const old = submissionOf(call, questionnaire)
  if (!old) return refuse('您还没有提交该问卷')
  if (!is_edit_power) return refuse('该问卷提交后不能删除')
  submissions.splice(submissions.indexOf(old), 1)
  return ok({ info: '删除成功' })
}

// Reading the answers

function submitter(call: Call, { by, anonymous, id }: Submission): Submitter {
  const member = call.site.member(by)
  // answer_id stays even when the name is hidden, so the author can still open the sheet.
  if (!member || anonymous) return { uid: 0, nickname: '匿名用户', avatar: avatar('匿'), answer_id: id }
  const { uid, nickname, avatar: picture = '' } = summaryOf(call, member)
  return { uid, nickname, avatar: picture, answer_id: id }
}

const departmentsOf = (uid: number) => departments.filter(({ members }) => members.includes(uid))

function sheet(call: Call) {
  const { site, fields } = call
  // With answer_id this shows that submission, otherwise the caller's own answers or, if there are
  // none, the blank problems of the questionnaire.
  const wanted = Number(fields.answer_id)
  const questionnaire = wanted
    ? questionnairesOf(site).find(({ submissions }) => submissions.some(({ id }) => id === wanted))
    : found(call, fields.id)
  if (!questionnaire) return refuse('该答卷不存在或已删除')
  const submission = wanted
    ? questionnaire.submissions.find(({ id }) => id === wanted)
    : submissionOf(call, questionnaire)
  // Sheets of others are for the author and administrators; own throws for the rest.
  if (wanted && submission?.by !== loggedIn(call).uid) own(call, questionnaire.id)
  const problems = questionnaire.problems.map(problem => ({
    ...problem,
    check_value: submission?.answers.get(problem.id) ?? '',
  }))
  if (!submission) return ok({ data: problems })
  const { avatar, nickname } = submitter(call, submission)
  // Departments could give away an anonymous member, so they are left out.
  const names = submission.anonymous ? [] : departmentsOf(submission.by).map(({ name }) => name)
  const department_department = names.length ? ['澜汀社区', ...names] : undefined
  return ok({
    data: problems,
    answer_time: dateTime(submission.time),
    user: { avatar, nickname, department_department },
  })
}

/**
 * Two decimals: 1 of 3 gives 3333.3, rounded to 3333, thus 33.33. With nobody to divide by the
 * answer is 0.
 */
const percent = (part: number, whole: number) => (whole ? Math.round((part / whole) * 10_000) / 100 : 0)

function census(call: Call) {
  const { problems, submissions, is_show, by } = found(call, call.fields.id)
  // When is_show is on, the totals are for the author alone; administrators are refused too.
  if (is_show && call.member?.uid !== by)
    return { code: 403, msg: 'error', data: { info: '抱歉，暂无权限查看' } }
  return ok(
    problems
      .filter(({ type }) => Number(type) !== 2)
      .map(({ id, option = [], type }) => {
        // Problems left open fall away here, so averages and rates count just the people who
        // answered.
        const answers = submissions.flatMap(({ answers }) => answers.get(id) || [])
        if (Number(type) === 3) {
          // Stars of 4, 5 and 5 sum to 14, and 14 / 3 is rounded to 4.7.
          const sum = answers.reduce<number>((sum, stars) => sum + Number(stars), 0)
          return { id, avg: answers.length ? Math.round((sum / answers.length) * 10) / 10 : 0 }
        }
        return {
          id,
          option: option.map(({ value }, index) => {
            // Options are numbered from 1, and splitting keeps 1 from matching 11. With the
            // answers 1,3 and 3, option 1 gets 50 and option 3 gets 100, so rates can add up to
            // more than 100.
            const votes = answers.filter(answer =>
              text(answer)
                .split(',')
                .includes(text(index + 1)),
            ).length
            return { value, value_count: votes, rate: percent(votes, answers.length) }
          }),
        }
      }),
  )
}

function people(call: Call) {
  const { site, fields } = call
  const questionnaire = own(call, fields.q_id)
  const { submissions, by } = questionnaire
  // Type 1 lists members who could answer and have not, without the author; other values list the
  // submissions.
  const rows: Submitter[] = on(fields.type)
    ? site.community.members
        .filter(
          ({ uid, disabled }) =>
            !disabled &&
            uid !== by &&
            mayAnswer(call, questionnaire, uid) &&
            !submissions.some(submission => submission.by === uid),
        )
        .map(member => {
          const { uid, nickname, avatar } = summaryOf(call, member)
          return { uid, nickname, avatar }
        })
    : submissions.map(submission => submitter(call, submission))
  return ok(pageOf(rows, fields, 20), { count: rows.length })
}

/**
 * Calls itself for the departments right below. One with none gets an empty child list, which ends
 * that branch.
 */
const treeBelow = (above: number): DepartmentNode[] =>
  departments
    .filter(department => department.above === above)
    .map(({ id, name }) => ({ id, name, gid: 1, pid: above, child: treeBelow(id) }))

/** An anonymous submission belongs to no department. */
const submittersIn = ({ submissions }: Questionnaire, department: number) =>
  submissions.filter(
    ({ by, anonymous }) => !anonymous && departmentsOf(by).some(({ id }) => id === department),
  )

export const question: Paths = {
  'vyapi/question/addQuestionnaire': add,
  'vyapi/question/setQuestionnaire': set,
  'vyapi/question/getQuestionnaireDetail': call => ok(questionnaireDetail(call, found(call, call.fields.id))),
  'vyapi/question/deleteQuestionnaire': call => {
    const { uid } = loggedIn(call)
    const { drafts } = call.site
    const questionnaires = questionnairesOf(call.site)
    const asked = Number(call.fields.id)
    // Asks for the member's own draft, so a questionnaire without one is not deleted by this call.
    // Below, one that has a post stays as well.
    if (!drafts.some(({ id, kind, uid: owner }) => id === asked && kind === 'question' && owner === uid))
      return refuseInWords('草稿不存在或已删除')
    dropDraft(call, asked)
    const place = questionnaires.findIndex(({ id, by, post }) => id === asked && by === uid && !post)
    if (place >= 0) questionnaires.splice(place, 1)
    return ok('删除成功')
  },

  'vyapi/question/addProblem': addProblem,
  'vyapi/question/getProblemDetail': call => {
    const { problems, place } = ownProblem(call)
    return ok(problems[place])
  },
  'vyapi/question/moveProblem': moveProblem,
  'vyapi/question/deleteProblem': call => {
    const { problems, place } = ownProblem(call)
    problems.splice(place, 1)
    return ok({ info: '删除成功' })
  },

  'vyapi/question/answerProblem': answer,
  'vyapi/question/deleteAnswerQuestion': withdraw,

  'vyapi/question/getProblemList': sheet,
  'vyapi/question/getCensus': census,
  'vyapi/question/getAnswerList': people,
  'vyapi/question/sendRemind': call => {
    const questionnaire = own(call, call.fields.q_id)
    return isOpen(call, questionnaire) ? ok('已提醒') : refuseInWords('问卷未发布或已删除')
  },
  'vyapi/question/getQuestionnaireCensus': call => {
    const questionnaire = own(call, call.fields.id)
    // One submission with a name from some department is enough to show the full tree; otherwise
    // it is empty.
    const isInside = departments.some(({ id }) => submittersIn(questionnaire, id).length)
    return ok({ depart: isInside ? treeBelow(0) : [] })
  },
  'vyapi/question/getDepartUid': call => {
    // Goes by the department's own list of members, not by the departments below it.
    const inside = submittersIn(own(call, call.fields.q_id), Number(call.fields.depart_id))
    return ok(pageOf(inside, call.fields).map(submission => submitter(call, submission)))
  },
}
