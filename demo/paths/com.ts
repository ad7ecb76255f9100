/*
 * Answers the calls around posts, their comments and the forums they lie in: the tabs of the home
 * page, reading, replying, deleting, pinning and joining. Handlers that open a post look it up
 * first, then call checkAccess, and only then read or change anything. The result of that check is
 * unused, so it stops a caller by throwing. Rights over comments hang on the first forum of the
 * post. Both tabs build their feeds from the same list of posts, filtered by what the caller may
 * see.
 */
import { takeAtOnce } from '../community/bounties'
import { belongingsOf } from '../members/belongings'
import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { commentById, commentRecord, commentsOn, repliesTo, sorted } from '../community/comments'
import { deletePost } from '../community/decisions'
import {
  askedToJoin,
  administers,
  forumById,
  forumRecord,
  forumsFor,
  isPaid,
  isPublic,
  isReviewed,
} from '../community/forums'
import { summaryOf } from '../members/people'
import {
  checkAccess,
  isListed,
  lockedParts,
  mayManage,
  mayReadAnswers,
  postById,
  postRecord,
  wholePost,
} from '../community/posts'
import { countDeed } from '../members/signing'
import type { Comment, Forum, Post } from '../seed'
import { knownForums } from '../seed/known'
import { write } from '../community/writing'

const gone = refuse('该帖子已被删除')

function look({ site, member }: Call, post: Post) {
  // Counts visitors too; what follows is for members alone.
  post.views++
  if (!member) return
  const { readPosts } = belongingsOf(site, member)
  // Compares with the last look before the next line replaces it; the other way round the
  // difference would be about zero. A post that was never read counts from 0 and so passes.
  if (Date.now() - (readPosts.get(post.id) ?? 0) > 86_400_000) countDeed(site, member, 'liulan')
  // Renewed at each look, so the day starts over: looks after 0, 20 and 40 hours count as one
  // deed, since no two are more than 24 hours apart.
  readPosts.set(post.id, Date.now())
}

/** A comment with its post, for callers who may read that. */
function commentOf(call: Call, id: unknown) {
  const comment = commentById(call.site, id)
  const post = comment && postById(call, comment.post)
  // Covers both a missing comment and a comment whose post is gone; callers get undefined and
  // choose their own answer.
  if (!post) return
  checkAccess(call, post)
  return { comment, post }
}

export const com: Paths = {
  'vyapi/com/getIndexTop': call =>
    ok({
      index_top: call.site.community.posts
        .filter(post => post.more?.index_top && isListed(call, post))
        .map(post => postRecord(call, post)),
    }),
  'vyapi/com/indexThread': call => ok(call.fields.type === 'forum' ? forumsTab(call) : followTab(call)),

  'vyapi/com/threadInfo': call => {
    const post = postById(call, call.fields.thread_id)
    if (!post) return ok(null)
    checkAccess(call, post)
    // Comes after the access check, so a reader who is turned away doesn't raise the views.
    look(call, post)
    return ok(wholePost(call, post))
  },
  'vyapi/com/add_view_one': call => {
    const post = postById(call, call.fields.id)
    if (!post) return { code: 200, msg: 'error', data: '视频不存在' }
    look(call, post)
    return ok('')
  },
  'vyapi/com/deleteCom': call => {
    loggedIn(call)
    const post = postById(call, call.fields.id)
    if (!post) return gone
    if (!mayManage(call, post)) return refuse('没有权限删除该帖子')
    // A delete_type of -2 is a deletion without a reason, which only one forum refuses.
    const unexplained = Number(call.fields.delete_type) === -2
    if (unexplained && post.forums.includes(knownForums.street)) return refuse('本版块删帖需要选择类型')
    const { reward = 0, rewardIn = 1, accepted } = post.question ?? {}
    if (reward && !accepted) {
      // Replies to answers and the asker's additions don't count as answers.
      const isAnswered = commentsOn(call.site, post).some(({ floor, addition }) => !floor && !addition)
      // An admin of the first forum may delete an answered question all the same, and the reward
      // then goes back as well.
      if (isAnswered && !administers(call, post.forums[0])) return refuse('已有回答，采纳后才能删除问题')
      const asker = call.site.member(post.by)
      // Taking a negative amount gives it back: a reward of 20 is passed as -20. This comes before
      // the deletion and is skipped if the asker no longer exists.
      if (asker) takeAtOnce(call.site, asker, rewardIn, -reward, '悬赏退回')
    }
    deletePost(call, post)
    return ok({ info: '删除成功' })
  },
  'vyapi/com/getThreadDownloadUrl': call => {
    loggedIn(call)
    const post = postById(call, call.fields.thread_id)
    const file = post?.more?.file?.find(({ id }) => id === Number(call.fields.id))
    if (!post || !file) return refuse('附件不存在')
    checkAccess(call, post)
    // Being allowed to read the post isn't enough: its file may be locked on its own until it is
    // paid for.
    return lockedParts(call, post).includes('file') ? refuse('付费后可下载') : ok({ download: file.url })
  },

  'vyapi/com/threadReply': call => {
    const post = postById(call, call.fields.tid)
    if (!post) return gone
    checkAccess(call, post)
    const { fields, site } = call
    // Floor holds the id of the comment that a reply belongs to, so only comments directly on the
    // post remain.
    const all = commentsOn(site, post).filter(({ floor }) => !floor)
    // While the answers to a question are hidden, a reader gets just the additions and what they
    // wrote themselves.
    const heard = post.question && !mayReadAnswers(call, post) ? all.filter(isKnownTo(call)) : all
    // By the writer alone, as some sites do: whoever shows it has to see to the names.
    const wanted = Number(fields.lord) ? heard.filter(({ by }) => by === post.by) : heard
    // Counted before the filter by writer, so the number stays the same whichever view is asked
    // for.
    const additions = heard.filter(({ addition }) => addition).length
    return ok({
      list: pageOf(sorted(wanted, Number(fields.type), post.question?.accepted), fields).map(comment =>
        commentRecord(call, post, comment),
      ),
      // Members who have yet to pay see how many answers there are.
      totalCount: post.question?.accepted ? all.length : wanted.length,
      ...(post.question && {
        defaultCount: all.length,
        authorAnswerCount: additions,
        show_identification: 0,
        show_can_not_look_tip: flag(!mayReadAnswers(call, post)),
        show_look_more: flag(mayReadAnswers(call, post)),
        show_look_tip: flag(post.question.look && !mayReadAnswers(call, post)),
        show_author_list: flag(additions),
      }),
    })
  },
  'vyapi/com/threadReplyByPost': call => {
    const found = commentOf(call, call.fields.post_id)
    return ok(found ? { list: [commentRecord(call, found.post, found.comment)] } : {})
  },
  'vyapi/com/postReply': call => {
    const found = commentOf(call, call.fields.reply_id)
    if (!found) return ok([], { count: 0 })
    // A missing or zero sort becomes 3.
    const replies = sorted(repliesTo(call.site, found.comment), Number(call.fields.sort) || 3)
    const page = pageOf(replies, call.fields).map(reply => commentRecord(call, found.post, reply))
    // Counts all replies, not just those on this page.
    return ok(page, { count: replies.length })
  },
  'vyapi/com/postAdd': call => {
    const post = postById(call, call.fields.thread_id)
    if (!post) return gone
    checkAccess(call, post)
    return write(call, post)
  },
  'vyapi/com/deleteComPost': call => {
    const { uid } = loggedIn(call)
    const found = commentOf(call, call.fields.id)
    if (!found) return refuse('该评论已被删除')
    const { comment, post } = found
    // The writer may delete their comment, and so may an admin of the post's first forum.
    if (comment.by !== uid && !administers(call, post.forums[0])) return refuse('没有权限删除该评论')
    const { comments } = call.site.community
    // Takes the replies along, as their floor is the comment's id; otherwise they would stay in
    // the list without a parent. Inside this handler the name hides the shared refusal above.
    const gone = ({ id, floor }: Comment) => id === comment.id || floor === comment.id
    comments.set(
      post.id,
      commentsOn(call.site, post).filter(other => !gone(other)),
    )
    return { code: 200, msg: '删除成功', data: { info: '删除成功' } }
  },
  'vyapi/com/top_post': call => {
    loggedIn(call)
    const found = commentOf(call, call.fields.id)
    if (!found) return { code: 200, msg: 'error', data: '该评论已被删除' }
    const { comment, post } = found
    if (!administers(call, post.forums[0])) return { code: 200, msg: 'error', data: '没有权限' }
    // The same call pins and unpins, and the message follows the new state.
    comment.top = !comment.top
    return ok({ info: comment.top ? '置顶成功' : '已取消置顶' })
  },

  'vyapi/com/isForumAdmin': call => {
    // Visitors have none of these roles, and the empty object lets them ask without an error.
    const { admin, superModerator, channelEditor } = call.member ?? {}
    const leads = forumById(call, call.fields.fid)?.admins.some(uid => uid === call.member?.uid)
    return ok({
      forum_admin: flag(leads),
      forum_super_admin: flag(superModerator),
      is_admin: flag(admin),
      channel_admin: flag(admin || channelEditor),
    })
  },
  'vyapi/com/addToForum': call => {
    const { uid } = loggedIn(call)
    const forum = forumById(call, call.fields.id)
    if (!forum) return refuse('版块已被禁用或删除')
    // Delete is true only for a member, so the same call also serves to leave. It has to come
    // before the checks below, or members of a closed or paid forum couldn't get out.
    if (forum.members.delete(uid)) return ok({ info: '操作成功' })
    if (forum.joining === 'closed') return refuse('该版块不开放加入')
    if (isPaid(forum) && !forum.freeEntry) return refuse('付费版块，购买后加入')
    // Nobody is added to a reviewed forum here; the answer carries the message about asking.
    if (isReviewed(forum)) return ok({ audit: 0, audit_message: askedToJoin, is_support_image: 1 })
    forum.members.add(uid)
    return ok({ info: '加入成功' })
  },
}

/** Whether a reader may see a comment on a question whose answers are hidden. */
const isKnownTo =
  ({ member }: Call) =>
  ({ by, addition }: Comment) =>
    !!addition || by === member?.uid

/** Members and forums that somebody may like to follow. */
function recommended(call: Call) {
  const { site, member, fields } = call
  // Leaves out disabled members, the caller and those already followed. A visitor gets everybody
  // who isn't disabled.
  const strangers = site.community.members.filter(
    ({ uid, disabled }) => !disabled && uid !== member?.uid && !(member && site.follows.has(member.uid, uid)),
  )
  const forums = forumsFor(call).filter(
    forum => isPublic(forum) && !(member && forum.members.has(member.uid)),
  )
  return {
    user: {
      user: pageOf(strangers, fields).map(stranger => summaryOf(call, stranger)),
      forum: pageOf(forums, fields).map(forum => {
        // post_count goes out as thread_count. is_follow can be a fixed 0, because forums the
        // caller has joined were filtered out.
        const { id, name, logo, post_count } = forumRecord(call, forum)
        return { id, name, logo, thread_count: post_count, is_follow: 0 }
      }),
    },
  }
}

function followTab(call: Call) {
  const { site, member, fields } = call
  if (fields.recommend) return recommended(call)
  const followed = member ? [...site.follows.followedBy(member.uid)] : []
  const users = followed.flatMap(uid => site.member(uid) ?? [])
  // Anonymous posts are left out here, since a feed of followed writers would give their names
  // away. The mark for new posts below uses the same list and so doesn't betray them either.
  const posts = site.community.posts.filter(post => isListed(call, post) && !post.anonymous)
  // Visitors, and members who follow nobody, get the posts of everyone.
  const feed = followed.length ? posts.filter(({ by }) => followed.includes(by)) : posts
  const fresh = (uid: number) =>
    member && posts.some(({ by, time }) => by === uid && time > site.follows.lastLook(member.uid, uid))
  // Only the first ten followed members are shown, whatever the page; paging applies to the posts.
  return {
    user: {
      user: users
        .slice(0, 10)
        .map(user => ({ ...summaryOf(call, user), exist_new_thread: flag(fresh(user.uid)) })),
      post: pageOf(feed, fields).map(post => postRecord(call, post)),
    },
  }
}

function forumsTab(call: Call) {
  const { site, member, fields } = call
  const { posts } = site.community
  const forums = forumsFor(call)
  const joined = forums.filter(({ members }) => member && members.has(member.uid))
  // Takes the first match, so it relies on the posts being kept newest first. A forum without
  // posts gets 0 and never counts as new.
  const newest = ({ id }: Forum) => posts.find((post: Post) => post.forums.includes(id))?.time ?? 0
  const record = (forum: Forum) => ({
    ...forumRecord(call, forum),
    isUser: flag(member && forum.members.has(member.uid)),
    exist_new_thread: flag(Date.now() - newest(forum) < 86_400_000),
  })
  // Somebody who has joined no forum gets posts from all of them. Posts that lie in no forum stay
  // out in either case, because some is false for an empty list.
  const feed = posts.filter(
    post =>
      isListed(call, post) && post.forums.some(id => !joined.length || joined.some(forum => forum.id === id)),
  )
  // Shows ten joined forums at most, while forum_list leaves out all joined ones, including those
  // beyond the ten.
  return {
    forum: {
      forum_follow: { list: joined.slice(0, 10).map(record) },
      forum_list: forums.filter(forum => isPublic(forum) && !joined.includes(forum)).map(record),
      thread_list: pageOf(feed, fields).map(post => postRecord(call, post)),
    },
  }
}
