// @vitest-environment node
import { expect, it } from 'vitest'
import { freshSite } from '../callSite'
import { knownMembers } from '../seed/known'

// Follows one questionnaire through three logins: its author builds it, another member fills it in
// and corrects it, and the author reads the notices.
it('takes a questionnaire from its first step to its results', async () => {
  const site = freshSite()
  let call = await site.as(knownMembers.member)
  const { id } = (await call('vyapi/question/addQuestionnaire', { title: '茶还是咖啡？', content: '' })).data
  // Without any problems it can't be published; the same call succeeds below once there are two.
  expect(await call('vyapi/question/setQuestionnaire', { id })).toMatchObject({ msg: 'error' })

  // Options travel as a JSON string, and answers name them by position from 1, so '2' means 咖啡.
  const option = JSON.stringify([
    { value: '茶', image: '' },
    { value: '咖啡', image: '' },
  ])
  await call('vyapi/question/addProblem', {
    q_id: id,
    title: '几颗星？',
    type: 3,
    score_max: 5,
    is_required: 0,
  })
  await call('vyapi/question/addProblem', { q_id: id, title: '喝什么？', type: 1, option, is_required: 1 })
  const [stars, drinks] = (await call('vyapi/question/getProblemList', { id })).data.data
  // Puts the required problem before the stars, which the order of the later list and of the
  // census confirms.
  await call('vyapi/question/moveProblem', { id: drinks.id, type: 'pre' })
  expect(await call('vyapi/question/setQuestionnaire', { id, is_edit_power: 1 })).toMatchObject({ msg: 'ok' })

  call = await site.as(knownMembers.forumAdmin)
  const send = (answer: object[], more = {}) =>
    call('vyapi/question/answerProblem', {
      q_id: id,
      is_anonymous: 0,
      answer: JSON.stringify(answer),
      ...more,
    })
  // Only the optional problem is answered, so the required one holds the submission back.
  expect(await send([{ pid: stars.id, answer: 4 }])).toMatchObject({ data: { info: '您有必选题未填写' } })
  expect(await send([{ pid: drinks.id, answer: ['1', '2'] }])).toMatchObject({ msg: 'ok' })
  // Replaces the first submission instead of adding another, which is why post_count is 1 further
  // down.
  expect(await send([{ pid: drinks.id, answer: '2' }], { is_edit: 1 })).toMatchObject({ msg: 'ok' })

  const { data } = await call('vyapi/question/getProblemList', { id })
  // A problem left without an answer gives null.
  expect(data).toMatchObject({ data: [{ title: '喝什么？', check_value: '2' }, { check_value: null }] })
  const { data: detail } = await call('vyapi/question/getQuestionnaireDetail', { id })
  const { data: post } = await call('vyapi/com/threadInfo', { thread_id: detail.thread })
  expect(post).toMatchObject({ type: 11, question: { is_answer: 1, post_count: 1, problem_count: 2 } })
  // The one remaining submission chose the second option: 0 and 1 votes, a rate of 100, and an
  // average of 0 for the unrated stars.
  expect(await call('vyapi/question/getCensus', { id })).toMatchObject({
    data: [{ option: [{ value_count: 0 }, { value_count: 1, rate: 100 }] }, { avg: 0 }],
  })
  call = await site.as(knownMembers.member)
  const told = (await call('vyapi/Commessage/messageUserNotice', {})).data.slice(0, 2)
  expect(told).toMatchObject([
    { content: '「茶还是咖啡？」' },
    { title: expect.not.stringContaining('问卷') },
  ])
})

// Uses seeded questionnaires: first as the author of 306, then as a newcomer who has no rights to
// either.
it('shows who has submitted to the author alone, and lets in only whom the author has chosen', async () => {
  const site = freshSite()
  let call = await site.as(knownMembers.member)
  // Two full pages of 20 leave 5 of the 45 for the third.
  const all = await call('vyapi/question/getAnswerList', { q_id: 306, type: 0, page: 3 })
  expect(all).toMatchObject({ count: 45, data: { length: 5 } })
  const volunteers = { q_id: 306, depart_id: 32 }
  expect((await call('vyapi/question/getDepartUid', { ...volunteers, page: 2 })).data).toHaveLength(2)

  call = await site.as(knownMembers.newcomer)
  expect(await call('vyapi/question/getDepartUid', volunteers)).toMatchObject({ msg: 'error' })
  // The answers are empty on purpose: the refusal has to be about the missing right, not about
  // their content.
  const { data } = await call('vyapi/question/answerProblem', { q_id: 308, answer: '[]' })
  expect(data.info).toBe('您没有填写该问卷的权限')
})
