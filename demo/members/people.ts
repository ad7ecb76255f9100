import type { UserInfo, UserSummary } from '@/api/records'
import { belongingsOf, membershipRecord } from './belongings'
import { type Call, flag, Refusal, refuse } from '../call'
import { avatar, badge, icon, photo } from '../pictures'
import { scoresOf } from '../shop/money'
import type { Member, Post, Byline } from '../seed'
import { knownPartners } from '../seed/chats'
import { longList } from '../seed/long'
import { noProfile, seedProfiles } from '../seed/profiles'
import { signedDays, today } from './signing'
import { perSite, type Site } from '../site'
import { seconds } from '../time'

/** The member or guest for whom a record is made. */
export type Viewer = Pick<Call, 'site' | 'member'>

const day = 86_400_000

export const joinedAt = ({ began }: Site, { joined }: Member) => began - joined * day

const profiles = perSite(seedProfiles)

/** The part of a member that only their card shows. */
export function profileOf(site: Site, uid: number) {
  const profile = profiles(site).get(uid) ?? noProfile()
  profiles(site).set(uid, profile)
  return profile
}

/** The members whom each member has blocked. */
export const blocked = perSite(
  () =>
    new Map<number, Set<number>>([
      [1, new Set([knownPartners.blocked, 24, 25])],
      [knownPartners.hasBlocked, new Set([1])],
    ]),
)

export const hasBlocked = (site: Site, uid: number, other?: number) =>
  !!other && !!blocked(site).get(uid)?.has(other)

/** Refuses a caller whom this member has blocked: they can't follow the member, nor comment on or collect their posts. */
export function checkBlocked({ site, member }: Viewer, uid: number) {
  if (hasBlocked(site, uid, member?.uid)) throw new Refusal(refuse('对方的设置不允许此操作'))
}

/** Members who don't want messages to pop up. */
export const withoutPopups = perSite(() => new Set<number>())

/** A member as everybody sees them beside posts, comments and in lists. */
export function summaryOf({ site, member: viewer }: Viewer, member: Member): UserSummary {
  const { uid, nickname, signature, region, level, title = '', staff } = member
  const picture = member.avatar ?? (member.noAvatar ? '' : avatar(nickname))
  return {
    uid,
    nickname,
    signature,
    avatar: picture,
    avatar_35: picture,
    avatar_64: picture,
    avatar_128: picture,
    avatar_256: picture,
    icon: title || staff ? icon('fluent--checkmark-starburst-20-filled.png') : '',
    rztx: title,
    grade: { icon: badge(`LV${level}`), new_name: [level] },
    is_red: flag(member.redName),
    real_name: staff?.name ?? '',
    user_position: staff?.position ?? '',
    is_show_dep: flag(staff),
    ip_home: { region },
    is_follow: flag(viewer && site.follows.has(viewer.uid, uid)),
    follow_me: flag(viewer && site.follows.has(uid, viewer.uid)),
    fans: site.follows.fansOf(uid).length,
    forum_admin_one: 0,
    forum_admin_two: 0,
  }
}

/** Uids from this number on stand for anonymous members. */
export const pseudonym = 10_000_000

/** The writer of a post or of a comment on it. Of the anonymous ones only the post's author can be recognised. */
export function writerOf(viewer: Viewer, post: Post, { by, anonymous }: Byline): UserSummary {
  const member = viewer.site.member(by)
  if (member && !anonymous) return summaryOf(viewer, member)
  const picture = avatar('匿')
  return {
    uid: pseudonym + (by === post.by ? post.id : 0),
    nickname: '匿名用户',
    avatar: picture,
    avatar_64: picture,
    avatar_256: picture,
    // Posts without a name say where they come from, too.
    ip_home: member && summaryOf(viewer, member).ip_home,
  }
}

/** The numbers of a member's posts, likes and the like. */
function countersOf(site: Site, member: Member) {
  const { follows, community } = site
  const { uid } = member
  const { readPosts, viewedGoods } = belongingsOf(site, member)
  return {
    follow: follows.followedBy(uid).size,
    post_count: [...community.posts, ...longList(community)].filter(({ by }) => by === uid).length,
    history_count: community.posts.filter(({ id }) => readPosts.has(id)).length,
    store_visit_count: String(viewedGoods.length),
  }
}

/** A member as they see themselves. */
export const userInfoOf = (site: Site, member: Member): UserInfo => ({
  ...summaryOf({ site, member }, member),
  dep_first_name: member.staff?.department ?? '',
  sex: member.sex,
  add_time: seconds(joinedAt(site, member)),
  ...countersOf(site, member),
  ...scoresOf(site, member),
  qiandao: flag(signedDays(site, member.uid).has(today(site))),
  is_admin: flag(
    member.admin ||
      member.superModerator ||
      site.community.forums.some(({ admins }) => admins.includes(member.uid)),
  ),
  is_prohibit: flag(member.muted),
  draft_count: site.drafts.filter(({ uid }) => uid === member.uid).length,
  user_background: member.background ?? photo('mountains', 750, 420),
  member_info: membershipRecord(belongingsOf(site, member)),
})
