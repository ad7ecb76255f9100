/*
 * Shows members to others: their card, posts, collection, school and company. Both post lists
 * narrow the posts to one tab with ofKind and turn one page of them into records, with a total
 * counted before paging. Looking at a card also changes state, since the viewer is noted among the
 * visitors in that member's profile.
 */
import { belongingsOf, isMember } from '../members/belongings'
import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { blocked, profileOf, pseudonym, summaryOf } from '../members/people'
import { isListed, postRecord } from '../community/posts'
import { type Member, type Post } from '../seed'
import { longList } from '../seed/long'
import { certifiedAs } from './certification'

/**
 * The first two come from the member's own record, and those from certifiedAs follow.
 */
export const certificationsOf = ({ site }: Call, { uid, title, staff }: Member) => [
  ...(title ? [{ name: '职业认证', rztx: title }] : []),
  ...(staff ? [{ name: '员工认证', rztx: '' }] : []),
  ...certifiedAs(site, uid),
]

function userCard(call: Call) {
  const { site, member: viewer, fields } = call
  // Anonymous members have no card, but the call doesn't fail.
  if (Number(fields.uid) >= pseudonym) return ok({})
  const member = site.member(fields.uid)
  if (!member || member.disabled) return refuse('用户已被禁用')
  const { uid, background } = member
  const { pictures, visitors } = profileOf(site, uid)
  const own = viewer?.uid === uid
  // A Set keeps the order of first insertion, so a returning visitor must be deleted to move to
  // the end. Visits by 3, 5 and 3 again leave 5, 3, which the card shows reversed, 3 first. Guests
  // and the members themselves aren't noted.
  if (viewer && !own) {
    visitors.delete(viewer.uid)
    visitors.add(viewer.uid)
  }
  // Visitors the site no longer knows are dropped before the list is cut to ten, but they still
  // count in visitors.size.
  return ok({
    user: {
      ...summaryOf(call, member),
      sex: member.sex,
      user_background: background ?? '',
      member_info: isMember(belongingsOf(site, member)) ? { status: 1 } : {},
      follow: site.follows.followedBy(uid).size,
    },
    is_me: flag(own),
    is_follow: flag(viewer && site.follows.has(viewer.uid, uid)),
    is_black: flag(viewer && blocked(site).get(viewer.uid)?.has(uid)),
    forum_count: postsOf(call, uid).length,
    visit_history: {
      data: [...visitors]
        .reverse()
        .flatMap(uid => site.member(uid) ?? [])
        .slice(0, 10)
        .map(visitor => summaryOf(call, visitor)),
      count: visitors.size,
    },
    certification: certificationsOf(call, member),
    my_picture: pictures,
  })
}

/**
 * Both parts are replaced at each call, so leaving out the company or the school clears it.
 */
function updateOtherUserInfo(call: Call) {
  const { company, companyNo, school, schoolUser } = call.fields
  const profile = profileOf(call.site, loggedIn(call).uid)
  profile.company = company ? { name: String(company), credit_no: String(companyNo) } : {}
  profile.school = school ? { name: String(school), schoolUser: Boolean(schoolUser) } : {}
  return ok('保存成功')
}

/** The kinds of posts that a member's lists have a tab for. */
const kinds: Record<string, (post: Post) => boolean> = {
  // A short post of type 1 belongs to the weibo tab instead.
  post: ({ type, short }) => (type === 1 && !short) || type === 13,
  weibo: ({ short }) => short,
  video: ({ type }) => type === 6,
  news: ({ type }) => type === 4,
  question: ({ type }) => type === 11,
  answer: ({ type }) => type === 12,
}
/**
 * An unknown or missing type keeps all the posts.
 */
const ofKind = (posts: Post[], type: unknown) => posts.filter(kinds[String(type)] ?? (() => true))

/**
 * Anonymous posts are listed only for their author, as the list would otherwise give the name
 * away. The count on a card can therefore be higher for the member than for others. Pinned posts
 * come first, and equal ones are sorted newest first.
 */
function postsOf(call: Call, uid: number) {
  const own = call.member?.uid === uid
  const isPinned = ({ more }: Post) => Number(more?.personal_top ?? 0)
  return [...call.site.community.posts, ...longList(call.site.community)]
    .filter(post => post.by === uid && isListed(call, post) && (own || !post.anonymous))
    .sort((one, other) => isPinned(other) - isPinned(one) || other.time - one.time)
}

function myPost(call: Call) {
  const uid = Number(call.fields.uid)
  if (call.member) call.site.follows.look(call.member.uid, uid)
  const posts = ofKind(postsOf(call, uid), call.fields.type)
  return ok({
    list: pageOf(posts, call.fields).map(post => postRecord(call, post)),
    totalCount: posts.length,
  })
}

function myCollect(call: Call) {
  const { uid } = loggedIn(call)
  // Posts that are no longer listed for the viewer drop out here, though they stay marked as
  // collected.
  const collected = call.site.community.posts.filter(
    post => post.collectedBy.has(uid) && isListed(call, post),
  )
  const posts = ofKind(collected, call.fields.type)
  return ok(
    pageOf(posts, call.fields).map(post => postRecord(call, post)),
    { count: posts.length },
  )
}

/** Members' cards, with their posts, collections, school and work. */
export const cards: Paths = {
  'vyapi/user/userCard': userCard,
  'vyapi/user/getUserOtherInfo': call => {
    const { school, company } = profileOf(call.site, Number(call.fields.uid))
    return ok({ school, company })
  },
  'vyapi/user/updateOtherUserInfo': updateOtherUserInfo,
  'vyapi/user/myPost': myPost,
  'vyapi/user/myCollect': myCollect,
}
