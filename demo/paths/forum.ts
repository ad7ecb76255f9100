/*
 * Answers the app's calls about forums: home page, post lists, directory, search, administrators,
 * activities, share data and requests to join. Handlers mostly look the forum up with forumById,
 * gather posts through postsIn, which drops what the caller may not see listed, and turn the
 * results into records for the reply. Lists are filtered and sorted before pageOf cuts out a page.
 * Nearly everything here only reads the site's state; applying to join is what adds to it, through
 * askToJoin.
 */
import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { activityRecord } from '../community/activities'
import { commentsOn } from '../community/comments'
import { forumById, forumRecord, forumsFor } from '../community/forums'
import { askToJoin } from '../community/decisions'
import { joinRequests } from '../community/moderation'
import { summaryOf } from '../members/people'
import { photo, publicFile } from '../pictures'
import { isListed, postById, postRecord } from '../community/posts'
import type { Forum, Member, Post } from '../seed'
import { uploaded } from '../community/writing'

/**
 * One reply shared by the handlers. It is returned, not thrown, so each handler has to leave by
 * itself when the forum isn't found.
 */
const gone = refuse('版块已被禁用或删除')

/**
 * Builds a class id that is unique across forums as long as a forum has at most ten classes: the
 * third class of forum 12 is 12 * 10 + 2 = 122. The tabs send these ids out and listPosts compares
 * them with `tid`, so both must use this function. A name that the forum lacks has index -1 and
 * gives 119.
 */
export const classId = (forum: Forum, name: string) => forum.id * 10 + forum.classes.indexOf(name)

/** The class of a post. Those of the seed have none, so they are spread over all classes. */
const classOf = ({ classes }: Forum, { id, more }: Post) =>
  more?.class_id === undefined ? classes[id % classes.length] : more.class_name

/**
 * The base of every post list of a forum here. A post may belong to several forums, hence
 * includes(). The filter makes a new array, so callers may reorder the result without touching the
 * site's posts.
 */
const postsIn = (call: Call, forum: Forum) =>
  call.site.community.posts.filter(post => post.forums.includes(forum.id) && isListed(call, post))

/**
 * The first two tabs share the id 0 and differ only by `type`. Those of the classes are the other
 * way round: they differ by id.
 */
function tabsOf(forum: Forum) {
  const tab = {
    information_flow_show: 1,
    video_show_pattern: forum.publishes === '6' ? 2 : 1,
    video_animated_cover: 0,
  }
  // In a class tab the spread for the picture class has to come last, because it overrides the
  // values taken from `tab`.
  return [
    { ...tab, id: 0, name: '全部', type: 'all' },
    { ...tab, id: 0, name: '热门', type: 'hot' },
    ...forum.classes.map(name => ({
      ...tab,
      id: classId(forum, name),
      name,
      type: '',
      ...(name === forum.pictures && {
        information_flow_show: 2,
        video_show_pattern: 2,
        video_animated_cover: 1,
        immersion_show_time: 0,
      }),
    })),
  ]
}

function home(call: Call) {
  const forum = forumById(call, call.fields.fid)
  if (!forum) return gone
  const record = (post: Post) => postRecord(call, post)
  const posts = postsIn(call, forum)
  // A post marked `detail_top` goes before the one that the forum names itself. If several are
  // marked, the first in the site's order is taken.
  const pinned = posts.find(({ more }) => more?.detail_top) ?? postById(call, forum.pinned)
  const titles = posts.filter(({ more }) => more?.is_top)
  // Marked titles come before the forum's own notices. An id in `notices` whose post isn't found
  // becomes an empty array, which flatMap drops, so the app gets no holes.
  return ok({
    forum: forumRecord(call, forum),
    detail_top: pinned ? record(pinned) : '',
    notice: [...titles, ...forum.notices.flatMap(id => postById(call, id) ?? [])].map(
      ({ id, title, content }) => ({ id, title, content }),
    ),
    thread: tabsOf(forum),
    essence: essenceOf(call, forum).slice(0, 5).map(record),
  })
}

/** The best posts of a forum. Where none are marked, the most liked ones are taken. */
function essenceOf(call: Call, forum: Forum) {
  // The fallback works on the whole forum: a single marked post is enough to switch it off.
  // Without marks, a post with 21 likes is in and one with 20 is out.
  const posts = postsIn(call, forum)
  const marked = posts.filter(({ more }) => more?.is_essence)
  return marked.length ? marked : posts.filter(({ likes }) => likes > 20)
}

function listPosts(call: Call) {
  const { site, fields } = call
  const forum = forumById(call, fields.fid)
  if (!forum) return gone
  // Only the type `class` narrows the list. With `tid` 31, forum 3 keeps the posts of its second
  // class, as 3 * 10 + 1 = 31. Any other type leaves all the posts in.
  const posts = postsIn(call, forum).filter(
    post => fields.type !== 'class' || classId(forum, classOf(forum, post) ?? '') === Number(fields.tid),
  )
  // The post's own time is among the values, so a post without comments sorts by when it was
  // published; Math.max of nothing would be -Infinity.
  const lastReply = (post: Post) => Math.max(post.time, ...commentsOn(site, post).map(({ time }) => time))
  const orders: Record<string, (post: Post) => number> = {
    hot: ({ likes }) => likes,
    reply_time: lastReply,
    create_time: ({ time }) => time,
  }
  // The type `hot` wins over any `order`. A missing order means newest first, while a name that
  // `orders` doesn't have falls back to the last reply.
  const by = orders[String(fields.type === 'hot' ? 'hot' : fields.order || 'create_time')] ?? lastReply
  // Highest value first. Sorting must precede pageOf, or only the posts within a page would be in
  // order. The count is that of all pages.
  posts.sort((one, other) => by(other) - by(one))
  return ok({ list: pageOf(posts, fields).map(post => postRecord(call, post)), count: posts.length })
}

/** The directory, in classes. */
function directory(call: Call) {
  // Both sides are booleans: `is_official` 1 keeps the forums that no member made, and any other
  // value keeps just those made by members.
  const listed = forumsFor(call).filter(
    ({ madeByMember }) => !madeByMember === (Number(call.fields.is_official) === 1),
  )
  // A Set keeps the order of insertion, so the groups appear in the order in which their first
  // forum is listed.
  const names = [...new Set(listed.map(({ group }) => group))]
  const record = (forum: Forum) => {
    // The directory calls the membership `is_follow`, so `is_member` is taken out of the record
    // and sent under that name instead.
    const { is_member, ...shown } = forumRecord(call, forum)
    return {
      ...shown,
      is_follow: is_member,
      is_hot: flag(forum.hot),
      pc_logo_src: forum.logo || photo(forum.photo[0], 200, 200, forum.photo[1]),
    }
  }
  return ok({
    list: names.map(name => ({
      name,
      child_list: listed.filter(({ group }) => group === name).map(record),
    })),
  })
}

function search(call: Call) {
  const { forum_type, search_forum = '' } = call.fields
  // Name and summary are searched as one joined text, and upper and lower case count as different.
  // Unless the type is `official`, only forums made by members are found.
  const found = forumsFor(call).filter(
    ({ madeByMember, name, summary }) =>
      !madeByMember === (forum_type === 'official') && (name + summary).includes(String(search_forum)),
  )
  return ok({ list: pageOf(found, call.fields).map(forum => forumRecord(call, forum)), count: found.length })
}

function inCharge(call: Call) {
  const forum = forumById(call, call.fields.fid)
  if (!forum) return gone
  // The inner `grade` replaces the one from the summary with the member's plain level, so it has
  // to follow the spread.
  const record = (member: Member) => {
    const summary = summaryOf(call, member)
    return {
      ...summary,
      grade: { ...summary.grade, grade: member.level },
      user: { rztx: summary.rztx },
    }
  }
  const { site } = call
  return ok({
    adminOne: forum.admins.flatMap(uid => site.member(uid) ?? []).map(record),
    // Super moderators administer every forum.
    adminTwo: site.community.members.filter(({ superModerator }) => superModerator).map(record),
  })
}

function activities(call: Call) {
  const forum = forumById(call, call.fields.forum_id)
  // An unknown forum gives an empty list here, not a refusal. Ids without a post are dropped
  // before the paging.
  const posts = (forum?.activities ?? []).flatMap(id => postById(call, id) ?? [])
  return ok({
    data: pageOf(posts, call.fields).flatMap(post =>
      post.event ? { ...activityRecord(call, { post, event: post.event }), address: post.event.place } : [],
    ),
  })
}

/** Forums: finding them, reading them and applying to join. */
export const forum: Paths = {
  'vyapi/com/forumIndex': home,
  'vyapi/com/forumPostList': listPosts,
  'vyapi/com/threadList': call => {
    const forum = forumById(call, call.fields.fid)
    // The same choice as on the home page, which shows the first five; here all of them can be
    // paged through.
    const posts = forum ? essenceOf(call, forum) : []
    return ok({ list: pageOf(posts, call.fields).map(post => postRecord(call, post)) })
  },
  'vyapi/com/forumListOne': directory,
  'vyapi/com/allForumListPc': search,
  'vyapi/com/forumAdminList': inCharge,
  'vyapi/event/get_forum_event': activities,
  'vyapi/com/getShareContent': call => {
    // Sharing a post needs no forum, so this has to be answered before the lookup, which could
    // refuse it.
    if (call.fields.type === 'thread') return ok({ share_background: photo('lake', 1220, 616, 4) })
    const forum = forumById(call, call.fields.id)
    if (!forum) return gone
    const { name, background, logo_src } = forumRecord(call, forum)
    const code = publicFile(`code/forum-${forum.id}.png`)
    return ok({ background, share_background: background, sum_code: code, logo: logo_src, name })
  },

  'vyapi/com/applyJoinForum': call => {
    const { uid } = loggedIn(call)
    const { fid, reason, image } = call.fields
    const found = forumById(call, fid)
    if (!found) return gone
    // Members and those who already wait are turned away before anything is stored, so repeated
    // taps don't pile up requests.
    if (found.members.has(uid)) return refuse('你已经是成员了')
    if (joinRequests(call.site).some(asked => asked.uid === uid && asked.fid === found.id))
      return refuse('已提交过申请，请等待审核')
    // Stores the id of the forum that was found, not the raw field: the check above compares with
    // `found.id`, and a text "12" would not equal the number 12.
    askToJoin(call.site, { uid, fid: found.id, reason: String(reason ?? ''), image: uploaded(image) })
    return ok({ info: '申请已提交，请等待审核' })
  },
}
