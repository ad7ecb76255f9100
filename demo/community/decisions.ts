import type { Call } from '../call'
import { tell } from '../members/notices'
import type { Post } from '../seed'
import type { Site } from '../site'
import { soon } from '../time'
import { joinRequests, postsInReview, type Waiting, waitingPosts } from './moderation'
import { questionnairesOf } from './questionnaires'

/*
 * What those who look after a forum decide. Where none of them has ever logged in, the demo says yes after two minutes,
 * so that nobody waits in vain.
 */

const decideForAbsent = (site: Site, forums: number[], accept: () => void) =>
  soon(() => {
    const admins = forums.flatMap(id => site.forum(id)?.admins ?? [])
    if (!admins.some(site.tokens.hasVisited)) accept()
  })

const because = (reason: string) => reason && `：${reason}`

/** Lets somebody into a forum, or not. */
export function decideJoining(site: Site, request: Waiting, isIn: boolean, reason = '') {
  const requests = joinRequests(site)
  if (!requests.includes(request)) return
  requests.splice(requests.indexOf(request), 1)
  const { fid, uid } = request
  const forum = site.forum(fid)
  if (isIn) forum?.members.add(uid)
  const content = isIn ? `欢迎加入「${forum?.name}」` : `「${forum?.name}」没有通过你的申请${because(reason)}`
  tell(site, uid, { title: isIn ? '申请已通过' : '申请被拒绝', content, route: 'forum', link_id: fid })
}

export function askToJoin(
  site: Site,
  { reason = '', image = [], ...who }: Pick<Waiting, 'uid' | 'fid'> & Partial<Waiting>,
) {
  const requests = joinRequests(site)
  const request = { ...who, id: site.newId(), reason, image, time: Date.now() }
  requests.unshift(request)
  const forum = site.forum(who.fid)
  const content = `${site.member(who.uid)?.nickname}申请加入「${forum?.name}」${because(reason)}`
  for (const uid of forum?.admins ?? [])
    tell(site, uid, { title: '有人申请加入', content, route: 'user_apply' })
  decideForAbsent(site, [who.fid], () => decideJoining(site, request, true))
}

export const plain = (html: string) => html.replace(/<[^>]+>/g, '')

/** What notices call a post: its title or its questionnaire's, or how it begins. */
export function callPost(site: Site, { id, title, content }: Post) {
  const questionnaire = questionnairesOf(site).find(({ post }) => post === id)
  return `「${title || questionnaire?.title || plain(content).slice(0, 20)}」`
}

/** Why posts are deleted, in the order of their numbers. */
export const deletionReasons = ['垃圾广告', '人身攻击', '内容不实', '重复发布', '发错版块']

function takeOut(site: Site, post: Post) {
  const { posts, long = [], clips } = site.community
  for (const all of [posts, long, clips, waitingPosts(site)])
    if (all.includes(post)) all.splice(all.indexOf(post), 1)
}

/** Publishes a post that waits for a review (1), refuses it (0) or deletes it. */
export function decidePost(site: Site, post: Post, status: number, reason = '') {
  if (!postsInReview(site).includes(post)) return
  takeOut(site, post)
  if (status === 1) site.community.posts.unshift({ ...post, review: undefined, time: Date.now() })
  const title = { 1: '审核通过', 0: '审核未通过' }[status] ?? '内容被删除'
  const content = `${callPost(site, post)}${title}${because(reason)}`
  tell(site, post.by, { title, content, route: status === 1 ? 'thread' : 'my', link_id: post.id })
}

/** Tells those who look after a post's forum that it waits for them. What has forbidden words waits for them alone. */
export function askToPublish(site: Site, post: Post, isForbidden = false) {
  const admins = site.community.forums.flatMap(({ id, admins }) => (post.forums.includes(id) ? admins : []))
  for (const uid of admins)
    tell(site, uid, { title: '有帖子等待审核', content: callPost(site, post), route: 'thread_apply' })
  if (!isForbidden) decideForAbsent(site, post.forums, () => decidePost(site, post, 1))
}

/** Deletes a post for the caller. Its author hears why, if that is somebody else. */
export function deletePost({ site, member, fields }: Call, post: Post) {
  takeOut(site, post)
  if (member?.uid === post.by) return
  const reasons = [deletionReasons[Number(fields.delete_type) - 1], fields.delete_reason]
  const content = `${callPost(site, post)}被管理员删除${because(reasons.filter(Boolean).join('，'))}`
  tell(site, post.by, { title: '内容被删除', content, route: 'my' })
}
