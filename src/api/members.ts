import { change, edit, get, list, type Nothing, okList, post, type Rows, send } from './call'
import type {
  GoodsRecord,
  Membership,
  Named,
  Numeric,
  SitePower,
  UserInfo,
  UserPower,
  UserSummary,
} from './records'
import { either, type Flag, type Id, infoOf, isOk, isOn, isRefusal, okReply, type Reply } from './reply'
import { siteDay } from './siteDays'
import { loginToken } from './session'
import { forgetLists } from './wipes'

/** What lies in a department; 0 is the top. A refusal tells its reason in `msg`. */
export const getUserDepartment = post<
  Rows & { id: Id; keyword?: string },
  { department?: Named[]; user?: UserSummary[] }
>('vyapi/com/get_user_department', { yes: 'ok', empty: {} })
export const infoGet = get<Nothing, UserInfo>('/vyapi/user/infoGet', {
  yes: 'ok',
  complete: user => ({ ...user, signed_day: isOn(user.qiandao) ? siteDay() : undefined }),
})
/** The membership with what only its own call tells. */
export interface MembershipInfo extends Membership {
  /** `expire_time` in words. */
  expire_time_format?: string
}
const askForMembership = get<Nothing, MembershipInfo>('/vyapi/membership/get_membership_info', {
  empty: {},
  // Guests ask, too.
  request: { silentLogin: true },
})
/** The membership; a refusal says that there is none. */
export async function getMembershipInfo() {
  const reply = await askForMembership()
  return isRefusal(reply) ? okReply<MembershipInfo>({}) : reply
}
export const getUserPower = get<Nothing, { power?: UserPower; ai_power?: Record<string, unknown> }>(
  'vyapi/user/get_user_power',
  { empty: {} },
)
/** Refuses while the member is muted. */
export const isUserProhibit = send('/vyapi/user/is_user_prohibit')
export const userUpdateUserInfo = edit<{ nickname: string; sex: Numeric }>('/vyapi/user/updateUserInfo', {
  csrf: true,
  yes: said => either(said) && infoOf(said) !== '用户昵称已存在',
})
/** `file`: Base64. */
export const updateAvatar = send<{ file: string }>('/vyapi/user/updateAvatar', { yes: 'ok' })
export const updateUserBackground = send<{ image: string }>('/vyapi/user/update_user_background', {
  yes: 'ok',
})
/** `picture`: ids joined with commas. */
export const editCard = edit<{ signature: string; picture: string }>('/vyapi/user/editCard', {
  yes: 'ok',
  csrf: true,
})
export const getUserLanguage = get<Nothing, { language: string }>('/vyapi/user/getUserLanguage', {
  yes: 'code',
})
export const setUserLanguage = send<{ language: string }>('/vyapi/user/setUserLanguage', { yes: 'code' })
export const getInviteCode = post<Nothing, { code: string }>('/vyapi/user/getInviteCode', { yes: 'code' })
export interface Inviter {
  avatar?: string
  nickname: string
  website_name: string
}
/** When nobody has that code, a text comes in place of the record. */
export const getInviteCodeUser = post<{ invite_code: string }, Inviter>('/vyapi/User/getInviteCodeUser')
export const weixinInvite = send<{ type: Numeric; invite_code: string }>('/vyapi/user/WeixinInvite', {
  yes: 'ok',
})
/** How many somebody has invited, what they got for it, and the rules. */
export const inviteMessage = get<Nothing, { count?: Numeric; score?: Numeric; invite_reward?: string }>(
  '/vyapi/user/invite_message',
  { empty: {} },
)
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
  is_me?: Flag
  is_follow?: Flag
  /** Posts that they have published. */
  forum_count?: Numeric
  visit_history?: { data?: UserSummary[]; count?: Numeric }
  certification?: Certification[]
  my_picture?: { id: Id; path: string }[]
}
/** Refuses when the member's card may not be opened. */
export const userCard = post<{ uid: Id; type?: Numeric }, CardRecord>('/vyapi/user/userCard', {
  complete: (card, { uid }) => ({ ...card, user: { ...card.user, uid: card.user?.uid ?? uid } }),
})
/** A school that the member has typed in is a `schoolUser`; their own company has no `credit_no`. */
export interface Background {
  school?: { name?: string; schoolUser?: boolean }
  company?: { name?: string; credit_no?: string }
}
export const getUserOtherInfo = post<{ uid: Id }, Background>('/vyapi/user/getUserOtherInfo', {
  yes: 'ok',
  empty: {},
})
export const updateOtherUserInfo = edit<{
  company: string
  companyNo: string
  school: string
  schoolUser: boolean
}>('/vyapi/user/updateOtherUserInfo', { yes: 'ok' })
/** The next companies; `alreadyNum`: how many the page has. With `error` there are no more. */
export const getCompanyList = post<
  { keyword: string; alreadyNum: number },
  { list?: NonNullable<Background['company']>[]; more?: boolean; error?: unknown }
>('/vyapi/user/getCompanyList', { empty: {} })
export const getSchoolList = post<{ keyword: string }, { list?: NonNullable<Background['school']>[] }>(
  '/vyapi/user/getSchoolList',
  { yes: 'ok', empty: {} },
)
/** Members who work for the same company, or were at the same school. The name may have markup. */
export interface MemberGroup extends Named {
  user_num: Numeric
}
type GroupKind = 'company' | 'school'
export const searchUserGroup = post<Rows & { keyword: string; type: GroupKind }, { list?: MemberGroup[] }>(
  '/vyapi/user/searchUserGroup',
  { yes: 'ok', empty: {} },
)
export const getUserByGroup = post<
  Rows & { groupId: Id; type: GroupKind; searchUser: string },
  { list?: FollowedMember[] }
>('/vyapi/user/getUserByGroup', { empty: {} })
/** Follows a member, or ends it. */
export const follow = change<{ uid: Id }>('/vyapi/user/follow', { drops: forgetLists })
export const myFans = post<Rows & { uid: Id; keyword?: string }, { list?: UserSummary[] }>(
  '/vyapi/user/myFans',
  { yes: 'ok', empty: {} },
)
export interface FollowedMember extends UserSummary {
  all_certification_entity_pc?: Certification[]
}
export const myFollow = post<Rows & { uid: Id }, { user?: FollowedMember[] }>('/vyapi/user/myFollow', {
  yes: 'ok',
  empty: {},
})
export const followingUsers = post<Rows & { uid: Id; nickname?: string }, FollowedMember[]>(
  'vyapi/user/following_users',
  okList,
)
export const beRecommend = post<Rows & { uid?: Id }, UserSummary[]>('/vyapi/user/be_recommend', {
  yes: 'ok',
  empty: [],
  defaults: { row: 10 },
})
type Contact = Pick<UserSummary, 'uid' | 'nickname' | 'avatar_64'>
/** Contacts go by their nickname: a real name that a site sends with it isn't for everybody who knows them. */
const contactOf = ({ uid, nickname, avatar_64 }: Contact): Contact => ({ uid, nickname, avatar_64 })
/** The member's contacts by group, in the one record of the list. */
export const assignUserData = post<
  Rows & { uid: Id; nickname?: string },
  [groups?: Record<string, Contact[] | undefined>]
>('vyapi/user/assign_user_data', {
  empty: [],
  complete: ([groups = {}]) => [
    Object.fromEntries(
      // Not every group comes as a list: it may have gaps.
      Object.entries(groups).map(([name, contacts]) => [name, Object.values(contacts ?? []).map(contactOf)]),
    ),
  ],
})
/** A list for each purchase. */
export const userBuyProduct = post<Rows, GoodsRecord[][]>('/vyapi/common/user_buy_product', list)
/** What others have got for inviting somebody. */
export const inviteReward = post<Rows, { reward_type?: string; template: string }[]>(
  '/vyapi/common/invite_reward',
  okList,
)
type InvitedMember = Pick<UserSummary, 'uid' | 'nickname' | 'avatar'> & { create_time: string }
export const inviteRecord = post<{ page: number }, { count?: Numeric; data?: InvitedMember[] }>(
  '/vyapi/common/invite_record',
  { empty: {} },
)
export type BlockedMember = Pick<UserSummary, 'uid' | 'nickname' | 'avatar'>
export const blacklist = get<Nothing, BlockedMember[]>('vyapi/common/Blacklist', list)
/** Blocks a member, or ends it. */
export const doBlack = change<{ uid: Id }>('vyapi/common/doBlack', { yes: 'code' })
const askSitePower = post<{ t_type: number }, SitePower>('/vyapi/common/userComSitePower', {
  yes: 'ok',
  request: { silentLogin: true },
  empty: {},
})
const sitePowers = new Map<string, { answer: Promise<Reply<SitePower>>; time: number }>()
/** What the member may do with posts of one kind (1 posts, 2 short posts, 3 videos, 12 questions), kept for an hour. */
export function userComSitePower({ t_type = 0 }: { t_type?: number }): Promise<Reply<SitePower>> {
  const token = loginToken.get()
  if (!token) return Promise.resolve(okReply({}))
  const key = `${token}_${t_type}`
  const held = sitePowers.get(key)
  if (held && Date.now() - held.time < 3_600_000) return held.answer
  const answer = askSitePower({ t_type })
  const forget = () => {
    if (sitePowers.get(key)?.answer === answer) sitePowers.delete(key)
  }
  void answer.then(reply => isOk(reply) || forget())
  sitePowers.set(key, { answer, time: Date.now() })
  return answer
}
