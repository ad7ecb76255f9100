/**
 * Sites put the same thing in different ways, and the app must not mind: what is empty comes as null, and `msg` "ok" only
 * where it has to. So whatever the demo's files answer leaves it like this.
 */

/** Calls that tell by `code`, or by what they bring, that all went well; `msg` may say anything. */
const worded: Record<string, string> = {
  'commonapi/certification': 'cate cate_datum_list cate_list entity_post faq faq_list',
  'commonapi/index': 'get_app_version get_site_service',
  'commonapi/rank': 'hotsearchranklist ranklist scoreranklist threadranklist topicranklist userranklist',
  'commonapi/user': 'userwebsiteautologin',
  'payapi/index':
    'check_password forget_password get_order_detail get_order_list get_payment_agreement queryorder recharge_token set_password withdraw withdraw_to_wallet',
  'shareapi/money': 'cancashout docashout',
  'shareapi/order': 'index',
  'vyapi/adv': 'adv get_open_adv',
  'vyapi/answer': 'getinviteuser sendquestion',
  'vyapi/channel': 'dorecommend setmychannel',
  'vyapi/com':
    'abandoncircle activeinvitecode auditcommentlist auditforummember auditmoderatorapply auditthreadlist check_invite_url conversion_secret_key_record createupdatecircle deletecom forbiddenlist forum_admin_score_log_list forumadminthreadapply foruminfoadmin forummemberlist forumsendclass get_user_have_score getindextop indexthread management moderatorapplylist myforumadmin postadd relieveforbidden sendthread setpersonaltop threadreply threadreplybypost transferforum user_draft_del user_draft_detail',
  'vyapi/commessage':
    'atmelist messagecomment messageinteraction messagenew messagenewsend messagenotice messagesupport messageusernotice popuplist user_set_popup',
  'vyapi/common':
    'blacklist clearbrowsing deletebrowsing doblack followtopic followtopicdel get_auto_completion getbrowsinglist invite_record is_mobile one_agreement_data pageindex',
  'vyapi/dingding': 'dingding_login',
  'vyapi/event': 'get_check_code get_enroll_info get_event is_my_check postadd threadreply',
  'vyapi/fly_login': 'login',
  'vyapi/forumshop': 'forum_confirm_order forum_create_order is_no_forum_user',
  'vyapi/membership': 'confirm_order create_order get_membership_agreement',
  'vyapi/qq': 'phone',
  'vyapi/question': 'getcensus getproblemlist',
  'vyapi/user':
    'addwatchadvlog apply_cancellation assign_user_data cancelregister checkverifybind dingtalkloginurl get_phone getdraftlist getinvitecode getinvitecodeuser getsignlist getuserlanguage invite_message ios_login iosbindphone is_user_prohibit jifentype logout passwordlogin qiandao qqauthbind qqauthlogin setsignremind setuserlanguage usercard usergrade wecombindbycode zidingyi',
  'vyapi/user/desc': 'type',
  'vyapi/user/renwu': 'leixing',
  'vyapi/user_message_manage': 'editusermessage setstatus',
  'vyapi/visit_audit': 'get_fid_power get_forum_power',
  'vyapi/weixin': 'app_weixin_login get_live_info get_shared_code phone wechatoauth',
}
const isWorded = (path: string) => {
  const [, group = '', name = ''] = /^(.*?)\/([^/]+)(?:\/\d+)?$/.exec(path) ?? []
  return /^(ebapi|shopapi|columnapi)\//.test(path) || worded[group]?.split(' ').includes(name)
}

const isNothing = (value: unknown) =>
  value === '' || (typeof value === 'object' && value !== null && !Object.keys(value).length)

const withNulls = (value: unknown): unknown => {
  if (isNothing(value)) return null
  if (Array.isArray(value)) return value.map(withNulls)
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, withNulls(inner)]))
}

/** What the app gets for an answer. `path` is in its plain form. */
export function asSitesPutIt(path: string, answer: unknown) {
  const told = withNulls(answer)
  // The message server has an envelope of its own.
  if (typeof answer !== 'object' || !answer || !('msg' in answer)) return told
  const msg = answer.msg === 'ok' && isWorded(path) ? '操作成功' : answer.msg
  return { ...(told as object), msg }
}
