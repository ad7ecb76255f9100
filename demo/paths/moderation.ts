/*
 * Gives those in charge of forums their queues, figures and decisions. Handlers wrapped in `queue`
 * check the right before answering, and `own` then narrows the items to the caller's forums.
 * Decisions check the right for each item through `asked`, `take` or a filter of their own, act on
 * what remains and tell the members concerned. `decidedBy` turns the list of decided items into
 * the answer. The waiting lists are shared by the whole site, so an item settled by one
 * administrator is no longer there for the next.
 */
import { type Call, flag, loggedIn, ok, pageOf, type Paths, refuse, refuseInWords } from '../call'
import { commentsOn } from '../community/comments'
import { decideJoining, decidePost, plain } from '../community/decisions'
import { administers, forumById, forumRecord } from '../community/forums'
import {
  joinRequests,
  moderatorRequests,
  mutes,
  postsInReview,
  sensitiveIn,
  type Waiting,
  waitingComments,
} from '../community/moderation'
import { tell } from '../members/notices'
import { summaryOf, writerOf } from '../members/people'
import { postById, postRecord } from '../community/posts'
import type { Post } from '../seed'
import { rewardsOf } from '../community/rewards'
import { dateTime, seconds } from '../time'
import { ids } from '../community/writing'

const noRight = refuseInWords('您没有管理权限')

/**
 * The forums are worked out anew at each call, so a right that is given or lost counts at once.
 */
const managed = (call: Call) => {
  loggedIn(call)
  return call.site.community.forums.filter(forum => administers(call, forum.id))
}
/**
 * The items of the forum in the call or, without one, of all that the caller administers. Those without a forum concern
 * the whole site.
 */
function own<Item extends { fid?: number }>(call: Call, all: Item[]) {
  // A missing forum gives NaN and an empty one 0; both mean that no single forum is wanted.
  const wanted = Number(call.fields.fid)
  // An item without a forum drops out as soon as one forum is wanted, because its undefined `fid`
  // equals no number.
  return all.filter(({ fid }) => administers(call, fid) && (!wanted || fid === wanted))
}
/**
 * With a forum in the call, the caller needs the right to that one; without, any one forum is
 * enough.
 */
const isRefused = (call: Call) => {
  const wanted = Number(call.fields.fid)
  return wanted ? !administers(call, wanted) : !managed(call).length
}
/**
 * The wrapped handler doesn't run at all when the caller is refused, so it needn't repeat this
 * check.
 */
const queue = (answer: (call: Call) => unknown) => (call: Call) => (isRefused(call) ? noRight : answer(call))

const forumName = (call: Call, fid?: number) => {
  const forum = forumById(call, fid)
  return forum && { id: forum.id, name: forum.name }
}
/**
 * An unknown uid still gives a record with empty texts, so that one missing member doesn't spoil a
 * whole list.
 */
const person = (call: Call, uid: number) => {
  const member = call.site.member(uid)
  return member
    ? { ...summaryOf(call, member), avatar_128: summaryOf(call, member).avatar }
    : { uid, nickname: '', avatar: '' }
}

/** The items that the caller decides on. None when somebody else has decided, or only others may. */
function asked<Item extends { id: number; fid?: number }>(call: Call, all: Item[], given: unknown) {
  // `given` may name several items, which is why callers get a list back even for a single
  // decision.
  const wanted = ids(given)
  return all.filter(({ id, fid }) => wanted.includes(id) && administers(call, fid))
}

/** The same, and removes them from their list. */
function take<Item extends { id: number; fid?: number }>(call: Call, all: Item[], given: unknown) {
  // The matches are collected in an array of their own first, so removing them from `all` doesn't
  // disturb the loop. `all` has to be the site's live list, or the removal would be lost.
  const found = asked(call, all, given)
  for (const item of found) all.splice(all.indexOf(item), 1)
  return found
}
/**
 * Brings its own colon, so the text can be appended directly and a missing reason leaves no trace.
 */
const reasonIn = ({ fields: { reason } }: Call) => (reason ? `：${String(reason)}` : '')
const done = ok({ info: '操作成功' })
/** The answer to a decision. When nothing was decided, somebody else was faster, or the caller has lost the right. */
const decidedBy = (call: Call, decided: unknown[]) => {
  // An empty list has two explanations. A caller who still administers some forum is told that the
  // item was already handled, others that they have no right.
  if (decided.length) return done
  return refuse(managed(call).length ? '该记录已被处理' : '您没有管理权限')
}

function members(call: Call) {
  const { fields, site } = call
  if (Number(fields.status) === 2) {
    // `count` is the length of the whole list and not of the page, here and for the members below.
    const waiting = own(call, joinRequests(site))
    return ok({
      count: waiting.length,
      list: pageOf(waiting, fields).map(({ id, fid, uid, time, reason, image }) => ({
        id,
        user: person(call, uid),
        create_time: dateTime(time),
        reason,
        image: image.length ? JSON.stringify(image) : '""',
        forum_name: forumName(call, fid),
      })),
    })
  }
  // Needs a forum in the call; if none is found, the list is empty and the count 0.
  const all = [...(forumById(call, fields.fid)?.members ?? [])]
  return ok({ count: all.length, list: pageOf(all, fields).map(uid => membership(call, uid)) })
}
/**
 * The id is the uid moved up by 100,000, and `auditMembers` subtracts the same number. Member 42
 * is sent as 100042 and read back as 42, so both places must change together.
 */
const membership = (call: Call, uid: number) => ({
  id: 100_000 + uid,
  user: person(call, uid),
  is_fans: flag(call.member && call.site.follows.has(call.member.uid, uid)),
})

function auditMembers(call: Call) {
  const { id, status, is_move, fid } = call.fields
  if (Number(is_move)) {
    const uid = Number(id) - 100_000
    // Without a `fid`, the member is removed from each forum of the caller that they belong to.
    // The filter is finished before the first removal.
    const forums = managed(call).filter(forum => forum.members.has(uid) && (!fid || forum.id === Number(fid)))
    for (const { id, name, members } of forums) {
      members.delete(uid)
      const content = `你已被移出「${name}」${reasonIn(call)}`
      tell(call.site, uid, { title: '移出版块', content, route: 'forum', link_id: id })
    }
    return forums.length ? done : noRight
  }
  // Uses `asked`, which leaves the requests in their list, and passes each one on to
  // `decideJoining`.
  const decided = asked(call, joinRequests(call.site), id)
  const reason = String(call.fields.reason ?? '')
  // Only status 1 admits; any other value turns the request down.
  for (const request of decided) decideJoining(call.site, request, Number(status) === 1, reason)
  return decidedBy(call, decided)
}

/**
 * Compares calendar dates, not a span of 24 hours. Seen at 00:01, something from 23:58 counts as
 * yesterday's, though it is three minutes old.
 */
const isFromYesterday = ({ time }: { time: number }) =>
  dateTime(time).slice(0, 10) === dateTime(Date.now() - 86_400_000).slice(0, 10)

/** What there is in the caller's forums, or in one of them, and what waits for a decision. */
function figures(call: Call) {
  const { site, fields } = call
  // Starts from the managed forums, so a `fid` in the call can only narrow the choice and never
  // add a forum.
  const forums = managed(call).filter(({ id }) => !Number(fields.fid) || id === Number(fields.fid))
  // Only the first forum of a post counts, so a post isn't counted twice.
  const inThese = ({ forums: [fid] }: Post) => forums.some(({ id }) => id === fid)
  // Posts still in review are left out here and appear in `data.thread` instead.
  const posts = site.community.posts.filter(post => !post.review && inThese(post))
  const comments = posts.flatMap(post => commentsOn(site, post))
  const members = forums.reduce((sum, { members }) => sum + members.size, 0)
  // `others` is a bare number of members who have no records. A forum with 40 members and 200
  // others adds 240 to all fans but only 40 to `data.user`.
  const others = forums.reduce((sum, { others }) => sum + others, 0)
  return ok({
    yesterday: {
      // Only the members of the seed who have no names become more.
      fans: 3 * forums.filter(({ others }) => others).length,
      thread: posts.filter(isFromYesterday).length,
      post: comments.filter(isFromYesterday).length,
    },
    all: { fans: members + others, thread: posts.length, post: comments.length },
    data: {
      user: members,
      member: own(call, joinRequests(site)).length,
      thread: postsInReview(site).filter(inThese).length,
      post: own(call, waitingComments(site)).length,
      prohibit: own(call, mutes(site)).length,
    },
  })
}

/** What the administrators of forums see and decide. */
export const moderation: Paths = {
  'vyapi/com/myForumAdmin': call =>
    ok(
      managed(call).map(forum => ({
        forum: { ...forumRecord(call, forum), is_official: flag(!forum.madeByMember) },
        level: call.member?.admin || call.member?.superModerator ? '超级版主' : '版主',
      })),
    ),
  'vyapi/com/ForumInfoAdmin': queue(figures),
  'vyapi/com/forumMemberList': queue(members),
  'vyapi/com/searchForumMember': queue(call => {
    // An empty word is part of every nickname and so lists all members. Uids without a member on
    // the site drop out, as their match is undefined.
    const word = String(call.fields.key ?? '')
    const all = [...(forumById(call, call.fields.fid)?.members ?? [])]
    return ok({
      list: all
        .filter(uid => call.site.member(uid)?.nickname.includes(word))
        .map(uid => membership(call, uid)),
    })
  }),
  'vyapi/com/auditForumMember': auditMembers,
  'vyapi/com/moderatorApplyList': queue(call =>
    ok(
      pageOf(own(call, moderatorRequests(call.site)), call.fields).map(
        ({ id, fid, uid, time, reason }: Waiting) => ({
          id,
          userInfo: person(call, uid),
          forum_name: forumName(call, fid),
          content: reason,
          create_time: seconds(time),
        }),
      ),
    ),
  ),
  'vyapi/com/auditModeratorApply': call => {
    // The requests leave the list at once, so a second decision on the same id finds nothing.
    const decided = take(call, moderatorRequests(call.site), call.fields.id)
    // Here 2 means yes, unlike joining and comments, where it is 1.
    const isAppointed = Number(call.fields.status) === 2
    for (const { fid, uid } of decided) {
      const forum = forumById(call, fid)
      // Sets a new array instead of adding to the old one, so whoever else holds the old array
      // doesn't see the change.
      if (isAppointed && forum) forum.admins = [...forum.admins, uid]
      const content = isAppointed
        ? `你已成为「${forum?.name}」的版主`
        : `你没有成为「${forum?.name}」的版主${reasonIn(call)}`
      tell(call.site, uid, {
        title: isAppointed ? '申请已通过' : '申请被拒绝',
        content,
        route: 'forum',
        link_id: fid,
      })
    }
    return decidedBy(call, decided)
  },
  'vyapi/com/auditThreadList': queue(call => {
    // `own` looks for a `fid`, which posts don't have, so each is wrapped with its first forum and
    // unwrapped again after paging.
    const all = postsInReview(call.site).map(post => ({ post, fid: post.forums[0] }))
    return ok(
      pageOf(own(call, all), call.fields).map(({ post }) => ({
        ...postRecord(call, post),
        sensitive: sensitiveIn(post.content),
      })),
    )
  }),
  'vyapi/com/ForumAdminThreadApply': call => {
    const { site } = call
    const wanted = ids(call.fields.id)
    // Does the work of `asked` for posts, whose forum is in `forums` and not in `fid`.
    const found = postsInReview(site).filter(
      ({ id, forums: [fid] }) => wanted.includes(id) && administers(call, fid),
    )
    // The status is handed on as a number, so its meaning is settled in `decidePost`, unlike
    // joining, where it becomes yes or no here.
    for (const post of found)
      decidePost(site, post, Number(call.fields.status), String(call.fields.reason ?? ''))
    return decidedBy(call, found)
  },
  'vyapi/com/auditCommentList': queue(call =>
    ok(
      pageOf(own(call, waitingComments(call.site)), call.fields).map(({ comment }) => {
        const { id, by, content, pictures, post: postId, anonymous, time } = comment
        // The post may no longer be found. The author then comes from `person` instead of
        // `writerOf`, and `thread` is left undefined.
        const post = postById(call, postId)
        return {
          post: {
            id,
            content,
            create_time: dateTime(time),
            user: post ? writerOf(call, post, comment) : person(call, by),
            nameless_id: flag(anonymous),
            image: pictures,
            sensitive: sensitiveIn(content),
          },
          thread: post && {
            id: post.id,
            title: post.title,
            summary: plain(post.content).slice(0, 60),
            user: writerOf(call, post, post),
          },
        }
      }),
    ),
  ),
  'vyapi/com/auditComment': call => {
    const all = waitingComments(call.site)
    const wanted = ids(call.fields.ids)
    // Compares with the id of the comment, which is the one that `auditCommentList` sends. `take`
    // matches the item's own `id`, so it doesn't fit here.
    const found = all.filter(({ fid, comment }) => wanted.includes(comment.id) && administers(call, fid))
    for (const item of found) {
      // `found` is a separate array, so items can be cut out of the live list during the loop.
      all.splice(all.indexOf(item), 1)
      const { comment } = item
      const post = postById(call, comment.post)
      // Approval adds the comment to the list from `commentsOn`, which must be the site's own list
      // for it to appear. No notice is sent from here in that case.
      if (post && Number(call.fields.status) === 1) commentsOn(call.site, post).push(comment)
      else {
        const content = `「${comment.content.slice(0, 20)}」没有通过审核${reasonIn(call)}`
        tell(call.site, comment.by, { title: '评论未通过', content, route: 'thread', link_id: comment.post })
      }
    }
    return decidedBy(call, found)
  },
  'vyapi/com/forbiddenList': queue(call =>
    ok(
      pageOf(own(call, mutes(call.site)), call.fields).map(({ id, fid, uid, hours, end }) => ({
        id,
        userInfo: person(call, uid),
        time: hours < 24 ? { num: hours, time_type: '小时' } : { num: hours / 24, time_type: '天' },
        end_time: dateTime(end),
        forum_name: forumName(call, fid),
      })),
    ),
  ),
  'vyapi/com/relieveForbidden': call => decidedBy(call, take(call, mutes(call.site), call.fields.id)),
  'vyapi/com/inviteCircleMember': call => {
    const forum = forumById(call, call.fields.id)
    // Asks for the right to this very forum; administering another one isn't enough.
    if (!forum || !administers(call, forum.id)) return noRight
    // The text is the same for all, but each person gets a notice with a new `link_id` and status
    // 2. `setInvite` finds the notice by that id and accepts an answer only while the status is 2.
    const content = `${loggedIn(call).nickname}邀请你加入版块「${forum.name}」`
    for (const uid of ids(call.fields.uid))
      tell(call.site, uid, {
        title: '版块邀请',
        content,
        route: 'invite',
        link_id: call.site.newId(),
        invite_status: 2,
        fid: forum.id,
      })
    return ok({ info: '邀请成功' })
  },
  'vyapi/com/get_invite_users': call => {
    const word = String(call.fields.keyword ?? '')
    const inside = forumById(call, call.fields.fid)?.members
    // Leaves out those who are already in the forum. If no forum is found, `inside` is undefined
    // and nobody is left out; an empty keyword matches everyone.
    const found = call.site.community.members.filter(
      ({ uid, nickname }) => !inside?.has(uid) && nickname.includes(word),
    )
    return ok(pageOf(found, call.fields).map(({ uid }) => person(call, uid)))
  },
  'vyapi/com/forum_admin_score_log_list': queue(call => {
    // Copies each reward and adds the first forum of its post, so that `own` can filter by it and
    // the stored rewards stay unchanged.
    const all = rewardsOf(call.site).map(reward => ({ ...reward, fid: reward.post.forums[0] }))
    // The time doubles as the id. For `type`, being short is tested first, so a short post gives 2
    // even if its own type is 6; a longer one of type 6 gives 3, and the rest 1.
    return ok(
      pageOf(own(call, all), call.fields).map(({ post, by, time, words, reason, fid }) => ({
        id: time,
        create_time: dateTime(time),
        admin_name: '版主',
        do_uid: by,
        do_nickname: person(call, by).nickname,
        from: '奖励',
        uid: post.by,
        nickname: person(call, post.by).nickname,
        type: post.short ? 2 : post.type === 6 ? 3 : 1,
        tid: post.id,
        thread: { summary: plain(post.content).slice(0, 40) },
        reword: words,
        explain: reason,
        forum: forumName(call, fid),
      })),
    )
  }),
}
