import { get, type Limits, list, type Nothing, post, type Rows, send } from './call'
import type { DraftKind } from './com'
import type {
  LoginResult,
  Numeric,
  PostRecord,
  TopicRecord,
  UserInfo,
  UserPower,
  UserSummary,
} from './records'
import { type Envelope, type Flag, type Id, infoOf } from './reply'
import { storageCache } from './storageCache'

// The logged-in member

export const infoGet = get<Nothing, UserInfo>('/vyapi/user/infoGet')
export const getUserPower = get<Nothing, { power: UserPower; ai_power?: Record<string, unknown> }>(
  'vyapi/user/get_user_power',
)
/** Refuses while the member is muted. */
export const isUserProhibit = send('/vyapi/user/is_user_prohibit', { yes: 'not-error' })
/** The back end says "ok" to a name that it hasn't taken. */
const isNewName = (said: Envelope) => Number(said.code) !== 400 && infoOf(said) !== '用户昵称已存在'
export const userUpdateUserInfo = (nickname: string, sex: Numeric) =>
  send<object>('/vyapi/user/updateUserInfo', { yes: isNewName })({ nickname, sex })
/** `file`: Base64. */
export const updateAvatar = send<{ file: string }>('/vyapi/user/updateAvatar')
export const updateUserBackground = send<{ image: string }>('/vyapi/user/update_user_background')
/** `picture`: ids joined with commas. */
export const editCard = send<{ signature: string; picture: string }>('/vyapi/user/editCard')
export const getUserLanguage = get<Nothing, { language: string }>('/vyapi/user/getUserLanguage', {
  yes: 'code',
})
export const setUserLanguage = send<{ language: string }>('/vyapi/user/setUserLanguage', { yes: 'code' })

export const getInviteCode = post<Nothing, { code: string }>('/vyapi/user/getInviteCode', { yes: 'code' })
export interface Inviter {
  avatar: string
  nickname: string
  website_name: string
}
/** A text in place of the record: nobody has that code. */
export const getInviteCodeUser = post<{ invite_code: string }, Inviter>('/vyapi/User/getInviteCodeUser', {
  yes: ({ data }) => typeof data === 'object',
})
export const weixinInvite = send<{ type: Numeric; invite_code: string }>('/vyapi/user/WeixinInvite')
/** How many somebody has invited, what they got for it, and the rules. */
export const inviteMessage = get<Nothing, { count?: Numeric; score?: Numeric; invite_reward?: string }>(
  '/vyapi/user/invite_message',
)

// Login and account. Phone numbers, addresses and passwords are sent enciphered.

type Contact = 'mobile' | 'email'
interface CodeCheck {
  phone: string
  quick_verify: string
  type?: Contact
}

export const passwordLogin = send<{ phone: string; password: string; type: Contact }, LoginResult>(
  '/vyapi/user/passwordLogin',
  { yes: 'not-error' },
)
/** `is_exit` 0: a right code, but nobody has registered with that number yet. */
export const quickCheckVerify = send<CodeCheck, LoginResult | { is_exit: 0 }>(
  '/vyapi/User/quickCheckVerify',
  { yes: 'either' },
)
export const quickLoginOld = post<
  { phone: string; quick_verify: string; invite_code?: string; platform?: string; register_key?: string },
  LoginResult
>('/vyapi/user/quickLogin_old', {
  yes: 'either',
  defaults: { invite_code: '', platform: '', register_key: '' },
})
export const quickRegister = post<
  {
    phone: string
    platform: string
    invite_code?: string
    type: Contact
    password?: string
    verify?: string
  },
  LoginResult
>('/vyapi/User/quickRegister', { yes: 'either' })
/** `info`: the kit's whole answer about the account. */
export const iosLogin = post<{ info: object }, LoginResult>('vyapi/user/ios_login', { yes: 'not-error' })
export const userLogout = send('/vyapi/user/logout', { yes: 'not-error' })

export const quickVerify = send<{ phone: string; code?: string; new_user?: Flag; send_type?: string }>(
  '/vyapi/user/quickVerify',
  { yes: 'either', defaults: { code: '', new_user: 0 } },
)
export const quickVerifyTwo = (phone: string, send_type: string) =>
  send<object>('/vyapi/user/quickVerify', { yes: 'either' })({ phone, send_type, type: 'QQ' })
export const emailSend = send<{ email: string }>('/vyapi/user/emailSend', { yes: 'either' })
export const bindingEmailSend = send<{ email: string }>('/vyapi/user/bindingEmailSend', { yes: 'either' })
/** To the address that is bound to the account. */
export const sendEmailCode = send<{ email: string }>('/vyapi/user/bindingEmailSend', {
  yes: 'either',
  always: { send_type: 'email' },
})
export const iosVerify = send<{ phone: string; type: Contact }>('/vyapi/user/ios_verify', { yes: 'either' })

/** One-tap login: the carrier's token stands for the number of the SIM card. */
export const getPhone = post<{ token_key: string }, { phone: string }>('/vyapi/user/get_phone', {
  yes: 'not-error',
})
export const loginAccount = post<{ phone: string; platform: string; token_key: string }, LoginResult>(
  '/vyapi/user/login_account',
  { yes: 'either' },
)

/** Bound contacts as they may be shown, and enciphered as they are sent back. */
export interface BindInfo {
  phone: string
  email: string
  weixin: string
  wechat: string
  phone_enc: string
  email_enc: string
}
/** What isn't bound may be missing. */
export const userBindInfo = post<Nothing, Partial<BindInfo>>('/vyapi/user/UserBindInfo')
const isBound = (said: Envelope) => !['绑定邮箱失败', '绑定手机失败'].includes(infoOf(said))
export const checkVerifyBind = send<CodeCheck, { info?: string }>('/vyapi/user/CheckVerifyBind', {
  yes: isBound,
})
export const checkVerifyBindDel = send<CodeCheck>('/vyapi/user/CheckVerifyBindDel', { yes: 'either' })
/** Whether the account has a password yet. */
export const checkLoginType = post<Nothing, { is_password: Flag }>('vyapi/user/check_login_type')
/** Without a code it takes a check that this login has passed a moment ago. */
export const passwordEdit = send<{
  phone: string
  password: string
  quick_verify?: string
  type?: Contact
}>('vyapi/user/passwordEdit', { yes: 'either' })
export const forgetPassword = send<CodeCheck & { password: string }>('vyapi/user/forgetPassword', {
  yes: 'either',
})
export const applyCancellation = send('/vyapi/user/apply_cancellation', { yes: 'not-error' })
export const sendCancellationCode = send<{ phone: string }>('/vyapi/user/sendCancellationCode', {
  yes: 'either',
})
export const submitCancellation = send<{ phone: string; quick_verify: string; type: 'phone' | 'email' }>(
  '/vyapi/user/submitCancellation',
  { yes: 'either' },
)
/** Gives up the account of a login that still waits for its binding. */
export const cancelRegister = send('/vyapi/user/cancelRegister', { yes: 'code' })

// Outside accounts

export interface OutsideAccount {
  sign: 'weixin' | 'dingding' | 'apple_id' | 'qy_weixin' | 'fly' | 'QQ'
  /** Its name there. */
  name: string
  is_bind: Flag
}
export const thirdPartyBindList = post<Nothing, OutsideAccount[]>('/vyapi/user/thirdPartyBindList', {
  empty: [],
})
export const unbindThirdAccount = send<{ type: 'QQ' | 'fly' | 'dingding' | 'ios' | 'wechat' }>(
  '/vyapi/user/unbindThirdAccount',
  { yes: 'either' },
)
export const weComBindByCode = send<{ code: string }>('/vyapi/user/weComBindByCode', { yes: 'code' })
export const dingTalkBind = send<{ code: string }>('/vyapi/user/dingTalkBind', { yes: 'either' })
export const dingTalkLoginUrl = post<{ from: string }, { url: string }>('/vyapi/user/dingTalkLoginUrl', {
  yes: 'not-error',
})
export const appleIdBind = send<{ info: object }>('/vyapi/user/appleIdBind', { yes: 'either' })
/** `user_info`: JSON. */
export const qqAuthLogin = post<{ user_info: string; access_token: string }, LoginResult>(
  '/vyapi/user/qqAuthLogin',
  { yes: 'code' },
)
export const qqAuthBind = send<{ user_info: string; access_token: string }>('/vyapi/user/qqAuthBind', {
  yes: 'code',
})
/** Binds a phone or address to the login of an Apple account. */
export const iosBindPhone = send<
  { phone: string; quick_verify: string; type: Contact; invite_code: string },
  LoginResult | string
>('/vyapi/user/iosBindPhone', { yes: 'not-error' })

// Posts, drafts, topics and people

export interface DraftRecord {
  id: Id
  title: string
  summary: string
  type: Numeric
  image?: string
  video_cover: string
  create_time: string
  /** "pc": can only be edited there. */
  from: string
}

export const myPost = post<
  { uid: Id; page?: number; type?: string },
  { list?: PostRecord[]; totalCount?: Numeric }
>('/vyapi/user/myPost', { yes: 'not-error', empty: {} })
export const myCollect = post<Rows & { type: string }, PostRecord[]>('/vyapi/user/myCollect', {
  empty: [],
  defaults: { row: 10 },
})
export const getDraftList = post<Limits & { type: DraftKind }, DraftRecord[]>('vyapi/user/getDraftList', {
  ...list,
  defaults: { limit: 10 },
})
export const myFollowTopic = post<Rows & { uid: Id }, TopicRecord[]>('/vyapi/user/my_follow_topic', {
  empty: [],
})
export const mySendTopic = post<Rows & { uid: Id }, TopicRecord[]>('/vyapi/user/my_send_topic', { empty: [] })

interface Certification {
  name?: string
  rztx?: string
}

/** What a member's card shows. */
export interface CardRecord {
  user: UserInfo & {
    /** Numbers of members. */
    follow?: Numeric
    /** `status` 1: has paid for a membership. */
    member_info?: { status?: Flag }
  }
  is_me: Flag
  is_follow: Flag
  /** Posts that they have published. */
  forum_count?: Numeric
  visit_history?: { data?: UserSummary[]; count?: Numeric }
  certification?: Certification[]
  my_picture?: { id: Id; path: string }[]
}

/** Refuses when the member's card may not be opened. */
export const userCard = post<{ uid: Id; type?: Numeric }, CardRecord>('/vyapi/user/userCard', {
  yes: 'not-error',
  complete: (card, { uid }) => ({ ...card, user: { ...card.user, uid: card.user?.uid ?? uid } }),
})
/** A school that the member has typed in is a `schoolUser`; their own company has no `credit_no`. */
export interface Background {
  school?: { name?: string; schoolUser?: boolean }
  company?: { name?: string; credit_no?: string }
}
export const getUserOtherInfo = post<{ uid: Id }, Background>('/vyapi/user/getUserOtherInfo', { empty: {} })
export const updateOtherUserInfo = send<{
  company: string
  companyNo: string
  school: string
  schoolUser: boolean
}>('/vyapi/user/updateOtherUserInfo')
/** A batch of companies; `alreadyNum` are there already. With `error` there is nothing left to give. */
export const getCompanyList = post<
  { keyword: string; alreadyNum: number },
  { list?: NonNullable<Background['company']>[]; more?: boolean; error?: unknown }
>('/vyapi/user/getCompanyList')
export const getSchoolList = post<{ keyword: string }, { list?: NonNullable<Background['school']>[] }>(
  '/vyapi/user/getSchoolList',
)

/** Members who work for the same company, or were at the same school. The name may have markup. */
export interface MemberGroup {
  id: Id
  name: string
  user_num: Numeric
}
type GroupKind = 'company' | 'school'
export const searchUserGroup = post<Rows & { keyword: string; type: GroupKind }, { list?: MemberGroup[] }>(
  '/vyapi/user/searchUserGroup',
)
export const getUserByGroup = post<
  Rows & { groupId: Id; type: GroupKind; searchUser: string },
  { list?: FollowedMember[] }
>('/vyapi/user/getUserByGroup')
/** Follows a member, or ends it. */
export const follow = send<{ uid: Id }>('/vyapi/user/follow', {
  yes: 'not-error',
  drops: () => storageCache.removeAllListCache(),
})
export const myFans = post<Rows & { uid: Id; keyword?: string }, { list?: UserSummary[] }>(
  '/vyapi/user/myFans',
  { defaults: { page: 1, row: 10 } },
)
export interface FollowedMember extends UserSummary {
  all_certification_entity_pc?: Certification[]
}
export const myFollow = post<Rows & { uid: Id }, { user?: FollowedMember[] }>('/vyapi/user/myFollow', {
  defaults: { row: 10 },
})
export const followingUsers = post<Rows & { uid: Id; nickname?: string }, FollowedMember[]>(
  'vyapi/user/following_users',
  { empty: [], defaults: { row: 10 } },
)
export const beRecommend = post<Rows & { uid?: Id }, UserSummary[]>('/vyapi/user/be_recommend', {
  empty: [],
  defaults: { row: 10 },
})
/** The member's contacts by group, in the one record of the list. */
export const assignUserData = post<
  Rows & { uid: Id; nickname?: string },
  [groups?: Record<string, UserSummary[]>]
>('vyapi/user/assign_user_data', { yes: 'not-error', empty: [] })
export const reportUser = send<{ to_uid: Id; reason: Id; other_reason?: string }>('/vyapi/user/reportUser')

// Tips

/** Amounts that the site suggests. */
export const getRewardPrice = get<Nothing, { num: Numeric }[]>('/vyapi/user/getRewardPrice', {
  empty: [],
  cache: () => ({ cacheTime: 600 }),
})
/** Orders a tip for a post's author; it still has to be paid. */
export const reward = post<{ amount: Numeric; thread_id: Id }, { order_id: Id }>('/vyapi/user/reward')

// Sign-in, points and tasks

/** What a sign-in has brought, as it is told and by the fields of the member's record. */
export interface SignedIn {
  jifen?: { name: string; one: Numeric }[]
  scores?: { flag: string; num: Numeric }[]
}
export const qiandao = get<Nothing, SignedIn>('/vyapi/user/qiandao', { yes: 'code', empty: {} })
/** The week from Monday on, and the days in a row. Anything but the number 0 means signed in. */
export interface SignList {
  sign_list: { sign: unknown }[]
  sign_count?: Numeric
}
export const getSignList = get<Nothing, SignList>('/vyapi/user/getSignList', { yes: 'code' })
export interface SignRemind {
  /** The site offers it. */
  site_open?: Flag
  /** "20:00", or empty. */
  remind_time?: string
  open?: Flag
}
export const getSignRemind = get<Nothing, SignRemind>('/vyapi/user/getSignRemind', {
  yes: 'not-error',
  empty: {},
})
export const setSignRemind = (status: Flag, subscribe_count = 0) =>
  send<object>('/vyapi/user/setSignRemind', { yes: 'not-error' })({ status, subscribe_count })
/** A member's level. The next one begins at `next`; `diff` is missing to it, at the top 0. */
export interface Grade {
  grade: Numeric
  next: Numeric
  diff: Numeric
  icon?: string
  image?: string
  /** Starts with the level's number. */
  new_name?: Numeric[]
}
export const usergrade = get<Nothing, { usergrade: Grade }>('/vyapi/user/usergrade', { yes: 'code' })
/** The member's record has the amount in the field `flag`. */
export interface ScoreType {
  name: string
  flag: string
  status: Flag
}
export const jifentype = get<Nothing, ScoreType[]>('/vyapi/user/jifentype', list)
/** Rules as HTML: 1 levels, 3 points, 4 sign-in. */
export const userDescType = (type: Id) =>
  get<Nothing, string>('/vyapi/user/desc/type/' + type, { yes: 'code' })()
/** How far the member is stands in the field that `jifenflag` names. */
export interface TaskRecord {
  name: string
  explain: string
  icon: string
  jifenflag: string
  require: Numeric
  /** Where it is done; texts and "|" may stand before the address. */
  url: string
  adv_id?: string
  [progress: string]: Numeric | undefined
}
/** Tasks: 1 daily, 2 weekly, 3 for new members, 4 advanced. */
export const renwuLeixing = (type: Id) =>
  get<Nothing, TaskRecord[]>('/vyapi/user/renwu/leixing/' + type, { yes: 'code', empty: [] })()
/** Tells that a web page was visited for a task; 20000 when it counts. */
export const zidingyi = (jifenflag: string, url: string) =>
  send<object, unknown>('/vyapi/user/zidingyi', { method: 'GET', yes: ({ data }) => Number(data) === 20000 })(
    { jifenflag, url },
  )

// Adverts and help

export interface AdSlot {
  ad_slot: string
  /** The positions that it serves. */
  ad_type?: Numeric[]
  is_show: Flag
  ad_unit_id: string
}

export const getUniAdList = get<Nothing, { data: AdSlot[] }>('/vyapi/user/getUniAdList', {
  empty: { data: [] },
})
export const addWatchAdvLog = send<{ id: Id; type: string }>('/vyapi/user/addWatchAdvLog', { yes: 'code' })
export const faqList = post<Rows, { id: Id; title: string }[]>('vyapi/user/faq_list', { empty: [] })
/** `desc`: HTML. */
export const faq = post<{ id: Id }, { title: string; desc: string }>('vyapi/user/faq')
