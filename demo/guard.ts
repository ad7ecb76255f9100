import { plainPath } from './call'
import { perSite, type Site } from './site'

/** Calls that change something for a member. Each needs a fresh token, which is good for one call. */
const guarded = new Set(
  [
    'vyapi/com/sendThread',
    'vyapi/com/postAdd',
    'vyapi/user/updateUserInfo',
    'vyapi/user/editCard',
    'commonapi/Certification/entity_post',
    'vyapi/user/passwordLogin',
    'vyapi/common/search',
    'vyapi/user/passwordSetUnlogin',
    'vyapi/event/enroll',
    'vyapi/question/addQuestionnaire',
    'vyapi/question/addProblem',
    'vyapi/question/answerProblem',
    'vyapi/user/reportUser',
    'vyapi/com/reportForum',
    'commonapi/system/firstUser',
    'vyapi/event/inspect_code',
    'shopapi/user_api/edit_user_address',
    'vyapi/com/management',
    'vyapi/com/createUpdateCircle',
    'vyapi/com/ForumAdminThreadApply',
    'vyapi/User/quickRegister',
  ].map(plainPath),
)

export const csrfTokens = perSite(() => new Set<string>())

/** Whether the call has a valid token, which is then used up. */
export const csrfPasses = (site: Site, path: string, headers: Headers) =>
  !guarded.has(path) || csrfTokens(site).delete(headers.get('X-CSRF-TOKEN') ?? '')
