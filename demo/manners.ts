/**
 * Sites write the same thing in different ways, and the app must read them all. So every answer of the demo is changed
 * like this: empty fields become null, `msg` is only "ok" where the app insists on it, and what is told to the member
 * stands in `data` here, in `data.info` there.
 */

/** Calls whose answers say "ok" on every site: the app insists on it (`yes: 'ok'` in `src/api`). */
const insistent: Record<string, string> = {
  'commonapi/index': 'imagetobase64 myscore',
  'payapi/index': 'get_recharge_meal',
  'vyapi/answer': 'acceptanswer getuserscore getuserscoreanswer inviteanswer paylook setlook',
  'vyapi/com':
    'add_view_one auditcomment commentsectionopenclose conversion_secret_key forumlistone get_user_department getsharecontent getthreaddownloadurl isforumadmin prohibit reportcomment reportforum sendtopic top_post',
  'vyapi/commessage': 'message_index',
  'vyapi/common': 'delcollect invite_reward usercomsitepower',
  'vyapi/event': 'check_code check_event_status collect get_check_num inspect_code',
  'vyapi/question':
    'answerproblem deleteanswerquestion getanswerlist getdepartuid getproblemdetail getquestionnairecensus getquestionnairedetail setquestionnaire',
  'vyapi/user':
    'be_recommend editcard faq faq_list following_users getschoollist getuniadlist getuserotherinfo infoget mycollect myfans myfollow reportuser reward searchusergroup update_user_background updateavatar updateotheruserinfo weixininvite',
}
const saysOk = (path: string) => {
  const [, group = '', name = ''] = /^(.*?)\/([^/]+)$/.exec(path) ?? []
  return /^(box|loot|shareapi|vyapi\/bless)\//.test(path) || insistent[group]?.split(' ').includes(name)
}
const otherYeses = ['操作成功', 'success', '提交成功']

const isNothing = (value: unknown) =>
  value === '' || (typeof value === 'object' && value !== null && !Object.keys(value).length)

const withNulls = (value: unknown): unknown => {
  if (isNothing(value)) return null
  if (Array.isArray(value)) return value.map(withNulls)
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, withNulls(inner)]))
}

/** What is only told stands in `info`, or is the data itself. */
const barely = (data: unknown) =>
  typeof data === 'object' && data && 'info' in data && Object.keys(data).length === 1 ? data.info : data

/** An answer in the form in which the app gets it. `path` is in its plain form. */
export function asSitesSendIt(path: string, answer: unknown) {
  // Refusals stay as they are, and answers of the message server have another form.
  if (typeof answer !== 'object' || !answer || !('msg' in answer) || answer.msg !== 'ok')
    return withNulls(answer)
  const data = 'data' in answer ? answer.data : undefined
  return withNulls({
    ...answer,
    msg: saysOk(path) ? 'ok' : otherYeses[path.length % 3],
    data: path.length % 2 ? data : barely(data),
  })
}
