/**
 * Sites write the same thing in different ways, and the app must read them all. So every answer of the demo is changed
 * like this: empty fields become null, and `msg` is only "ok" where it has to be.
 */

/** Calls whose `msg` is "ok" on every site, on which the app relies. In all others it can be anything. */
const alwaysOk: Record<string, string> = {
  'box/index': 'cate_list get_cate_list get_index_list get_info get_log_list recommend_list',
  'box/user':
    'create_luck_order create_order get_award_column get_award_goods get_column_list get_luck_num get_order_info my_list set_receipt',
  'commonapi/app_message': 'bind_user_cid',
  'commonapi/index': 'createsignature get_cache_flush_list imagetobase64 myscore',
  'commonapi/rank': 'usersignranklist',
  'commonapi/system':
    'censusclick firstuser get_agreement get_agreement_one get_company sharecount visitviewcount',
  'imapi/account': 'create_chat get_chat_message getopenid setimnoread',
  'loot/index': 'get_index_list get_info get_list get_my_log recommend_list',
  'loot/user': 'create_order get_goods get_order_info my_list set_receipt',
  'payapi/index': 'cancelpay get_recharge_meal',
  'shareapi/index':
    'applysell getagreement howtoseller sellercolumngoodslist sellergoodslist sellerinfo sharehaibao',
  'shareapi/money': 'cashoutlist index',
  'shareapi/seller': 'incomestatement mygroup myincome',
  'vyapi/adv': 'click_census exposure_census get_open_list',
  'vyapi/answer': 'acceptanswer getuserscore getuserscoreanswer inviteanswer paylook setlook',
  'vyapi/bless': 'collect collect_info collect_log info word_rand',
  'vyapi/channel': 'allchannellist canrecommendlist config getchannelthreaddetail recommend showchannellist',
  'vyapi/com':
    'add_view_one allforumlistpc applyjoinforum auditcomment commentsectionopenclose conversion_secret_key del_reason_type forumadminlist forumlistone get_user_department getairecommend getcirclebyid getreportreason getsharecontent getthreaddownloadurl gettransferfid hot_topic_list invitecirclemember isforumadmin mycircles postreply prohibit reportcomment reportforum searchforummember sendtopic setinvite subareaforumpc threadinfodraft threadlist top_post topic_class_list topic_detail topic_list topic_weibo_list',
  'vyapi/commessage': 'interactioninit message_index readallmessage',
  'vyapi/common':
    'delcollect getthreadrecommend invite_reward nav nav_click search searchkyv user_buy_product usercomsitepower',
  'vyapi/event':
    'check_code check_event_status collect enroll_event get_check_list get_check_num get_event_list get_forum_event inspect_code my_check my_event sure_check_code',
  'vyapi/question':
    'answerproblem deleteanswerquestion getanswerlist getdepartuid getproblemdetail getquestionnairecensus getquestionnairedetail sendremind setquestionnaire',
  'vyapi/ucard': 'forumlist',
  'vyapi/user':
    'be_recommend check_login_type editcard faq faq_list following_users forgetpassword get_user_power getrewardprice getschoollist getuniadlist getuserbygroup getuserotherinfo infoget ios_verify login_account my_follow_topic my_send_topic mycollect myfans myfollow quickcheckverify quicklogin_old reportuser reward searchusergroup thirdpartybindlist update_user_background updateavatar updateotheruserinfo userbindinfo weixininvite',
  'vyapi/user_message_manage': 'getusermessagemanagedetail getusermessagemanagelist',
  'vyapi/weixin': 'appwechatbind checkverify verify',
}
const saysOk = (path: string) => {
  const [, group = '', name = ''] = /^(.*?)\/([^/]+)$/.exec(path) ?? []
  return alwaysOk[group]?.split(' ').includes(name)
}

const isNothing = (value: unknown) =>
  value === '' || (typeof value === 'object' && value !== null && !Object.keys(value).length)

const withNulls = (value: unknown): unknown => {
  if (isNothing(value)) return null
  if (Array.isArray(value)) return value.map(withNulls)
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, withNulls(inner)]))
}

/** An answer in the form in which the app gets it. `path` is in its plain form. */
export function asSitesSendIt(path: string, answer: unknown) {
  const told = withNulls(answer)
  // Answers of the message server have another form.
  if (typeof answer !== 'object' || !answer || !('msg' in answer)) return told
  const msg = answer.msg === 'ok' && !saysOk(path) ? '操作成功' : answer.msg
  return { ...(told as object), msg }
}
