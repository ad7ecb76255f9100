import { isNew } from '../seed/members'
import { tell } from './notices'
import { addEntry } from '../shop/money'
import type { Member } from '../seed'
import { perSite, type Site } from '../site'

const day = 86_400_000

/** Points for each friend who registers. */
export const forInvitation = 20

/** Codes have seven characters. */
export const inviteCode = (uid: number) => `LT${uid.toString(36).toUpperCase().padStart(5, '0')}`
export const ownerOf = (site: Site, code: unknown) =>
  site.member(parseInt(/^LT([0-9A-Z]{5})$/.exec(String(code))?.[1] ?? '', 36))

const invitations = perSite(() => [] as { by: Member; uid: number; time: number }[])

/** The friends who registered with a member's code, the latest first. Members of the first day have 23. */
export function invitedBy(site: Site, member: Member) {
  const since = invitations(site).flatMap(({ by, uid, time }) => {
    const friend = by === member && site.member(uid)
    return friend ? { friend, time } : []
  })
  const friends = isNew(member) ? [] : site.community.members.slice(5, 28)
  return [...since, ...friends.map((friend, index) => ({ friend, time: site.began - index * day }))]
}

/** Gives the reward to the member who has invited a new one, once. */
export function invited(site: Site, uid: number, code: unknown) {
  const by = ownerOf(site, code)
  if (!by || by.uid === uid || invitations(site).some(invitation => invitation.uid === uid)) return
  invitations(site).unshift({ by, uid, time: Date.now() })
  addEntry(site, by, { score1: forInvitation }, { info: '邀请好友' })
  const content = `${site.member(uid)?.nickname} 接受了你的邀请，${forInvitation} 积分已到账。`
  tell(site, by.uid, { title: '邀请成功', content, route: 'score_log' })
}
