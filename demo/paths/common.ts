/*
 * Serves the front page, the like and collect buttons, and the posts recommended beside a post.
 * The front page and the recommendations both pass the site's posts through `isListed` and shape
 * them with `postRecord`. Liking and collecting first require a logged-in member, then find the
 * target, and change it only after `checkAccess`. Their state lives in the `likedBy` and
 * `collectedBy` sets on the posts and comments themselves, and likes are also kept in the list
 * from `givenLikes`, which has to stay in step with `likedBy`.
 */
import { type Call, type Paths, loggedIn, ok, refuse } from '../call'
import { activities, activityById } from '../community/activities'
import { channelRecord, ownChannels } from '../community/channels'
import { commentById } from '../community/comments'
import { icon } from '../pictures'
import { checkAccess, isListed, postById, postByTextId, postRecord } from '../community/posts'
import type { Comment } from '../seed'
import { knownPosts } from '../seed/known'
import { givenLikes } from '../members/notices'
import { checkBlocked } from '../members/people'
import { countDeed } from '../members/signing'

/**
 * Position gives both `id` and `sort`, so moving an entry renumbers those after it: the first gets
 * 1, the tenth 10.
 */
const nav = [
  ['签到', 'sign', '/user/sign-in/sign-in'],
  ['活动', 'activity', '/packageC/activity/index'],
  ['排行榜', 'ranking', '/packageA/ranking/index'],
  ['话题', 'topic', '/packageA/topic/topic-class'],
  ['版块', 'forum', '/pages/forum-page/classify-first'],
  ['学堂', 'school', '/pages/mix-mall/index/knowledge'],
  ['商城', 'mall', '/pages/mix-mall/index/index'],
  ['盲盒', 'box', '/packageD/blind-box/index'],
  ['圈子', 'circle', '/pages/forum-page/classify-first?tab=user'],
  ['帮助', 'help', `/packageA/post-page/post-page?id=${knownPosts.guide}`],
].map(([name, file, url], index) => ({
  id: index + 1,
  name,
  icon: icon(`nav-${file}.png`),
  link_url: { url },
  sort: index + 1,
}))

/**
 * Used only to test membership: the announcements come out in the order of the site's posts, not
 * in this one.
 */
const announced: number[] = [
  knownPosts.event,
  knownPosts.news,
  knownPosts.commentsClosed,
  knownPosts.manyComments,
]

/** What is liked: a post (by the id of its text) or a comment; with the model "event", an activity or its comment. */
function likeable(call: Call) {
  const { site, fields } = call
  if (fields.model === 'thread') return postByTextId(call, fields.row)
  // With the model "event" an activity is tried first, so an id that fits both an activity and a
  // comment means the activity.
  const activity = fields.model === 'event' ? activityById(site, fields.row) : undefined
  return activity?.post ?? commentById(site, fields.row)
}
/** The post under which a comment stands. Those of most activities are in no feed. */
const commentedPost = (call: Call, { post: id }: Comment) =>
  postById(call, id) ?? activities(call.site).find(({ post }) => post.id === id)?.post

export const common: Paths = {
  'vyapi/common/pageIndex': call => {
    const { site, member } = call
    // A missing `tourist_visit` counts as 1 and lets guests in; 0 or "0" turns away everyone who
    // is not a member.
    if (!member && !Number(site.configuration.tourist_visit ?? 1)) return refuse('没有权限访问')
    const posts = site.community.posts.filter(post => isListed(call, post))
    return ok({
      hot_search: [{ title: '周末去哪儿' }, { title: '最好吃的一碗面' }],
      nav,
      channel_list: ownChannels(call).map(channelRecord),
      index_top: posts.filter(({ more }) => more?.index_top).map(post => postRecord(call, post)),
      announce: posts.filter(({ id }) => announced.includes(id)).map(({ id, title }) => ({ title, tid: id })),
    })
  },
  'vyapi/common/nav_click': () => ok({ info: '操作成功' }),

  'vyapi/common/doSupport': call => {
    const member = loggedIn(call)
    const liked = likeable(call)
    // Only a comment has a `post` field, which holds the id of its post. Access is then judged by
    // that post, while the like stays on the comment.
    const post = liked && 'post' in liked ? commentedPost(call, liked) : liked
    if (!liked || !post) return refuse('内容不存在')
    checkAccess(call, post)
    const given = givenLikes(call.site)
    // `delete` is true only if the member was in the set, so the same call takes a like back or
    // gives one.
    if (liked.likedBy.delete(member.uid)) {
      const place = given.findIndex(like => like.fan === member.uid && like.liked === liked)
      // Without this test a place of -1 would make `splice` remove the last like in the list,
      // which belongs to something else.
      if (place >= 0) given.splice(place, 1)
    } else {
      liked.likedBy.add(member.uid)
      given.unshift({ fan: member.uid, liked, time: Date.now() })
      countDeed(call.site, member, 'dianzan')
    }
    // `likes` is a base number to which the members in the set are added: 12 and two members give
    // 14.
    return ok({ info: '操作成功', support_count: liked.likes + liked.likedBy.size })
  },

  'vyapi/common/collect': call => {
    const { uid } = loggedIn(call)
    const post = postById(call, call.fields.tid)
    if (!post) return refuse('该帖子已被删除')
    checkAccess(call, post)
    checkBlocked(call, post.by)
    post.collectedBy.add(uid)
    return ok({ info: '收藏成功' })
  },
  'vyapi/common/delCollect': call => {
    const { uid } = loggedIn(call)
    // A post that is not found gives undefined and one never collected gives false, so both end in
    // the refusal.
    return postById(call, call.fields.tid)?.collectedBy.delete(uid)
      ? ok({ info: '已取消收藏' })
      : refuse('没有收藏过该帖子')
  },

  'vyapi/common/getThreadRecommend': call => {
    const post = postById(call, call.fields.id)
    // A shared forum counts 2 and a shared topic 1: one of each gives 3. If the post is not found
    // every score is 0, and the first five listed posts are returned in their usual order.
    const near = (other: { forums: number[]; topics: number[] }) =>
      other.forums.filter(id => post?.forums.includes(id)).length * 2 +
      other.topics.filter(id => post?.topics.includes(id)).length
    // `filter` makes a new array, so the sort below leaves the order of the site's own posts
    // alone.
    const others = call.site.community.posts.filter(other => other !== post && isListed(call, other))
    return ok(
      others
        .sort((one, other) => near(other) - near(one))
        .slice(0, 5)
        .map(other => postRecord(call, other)),
    )
  },
}
