import type { ForumRecord } from '@/api/records'
import { flag } from '../call'
import type { Viewer } from '../members/people'
import { photo } from '../pictures'
import type { Forum } from '../seed'

/** What a forum that reviews its new members asks them. */
export const askedToJoin = '请简单介绍一下自己，管理员会尽快处理'

export const administers = ({ site, member }: Viewer, fid: unknown) =>
  !!member && (!!member.admin || !!member.superModerator || !!site.forum(fid)?.admins.includes(member.uid))

/** Whether joining costs money, points or tokens. */
export const isPaid = ({ joining }: Forum) => joining === 'yearly fee' || joining === 'bought'

const isInside = ({ member }: Viewer, { members }: Forum) =>
  !!member && (!!member.admin || members.has(member.uid))

/** The forums of which somebody may know: private ones only if they belong to them, or look after the site. */
export const forumsFor = (viewer: Viewer) =>
  viewer.site.community.forums.filter(
    forum => forum.joining !== 'closed' || isInside(viewer, forum) || administers(viewer, forum.id),
  )

/** A forum that somebody asks for; nothing if they mayn't know of it. */
export const forumById = (viewer: Viewer, id: unknown) =>
  forumsFor(viewer).find(forum => forum.id === Number(id))

/** Whether everybody finds the forum's posts in lists. */
export const isPublic = ({ joining, membersOnly }: Forum) => joining !== 'closed' && !membersOnly

/** Whether this forum's posts may be read. */
export const mayVisit = (viewer: Viewer, forum: Forum) =>
  (isPublic(forum) && !isPaid(forum)) || isInside(viewer, forum)

/** Whether the forum's home opens at all. */
export const mayBrowse = (viewer: Viewer, forum: Forum) => !forum.membersOnly || isInside(viewer, forum)

export const mayPublish = (viewer: Viewer, forum: Forum) =>
  mayVisit(viewer, forum) && forum.publishes !== '4' && !!viewer.member && !viewer.member.muted

/** Whether newcomers have to apply. */
export const isReviewed = ({ joining, freeEntry }: Forum) =>
  joining === 'asked' || joining === 'closed' || !!freeEntry

/** Whether what a member publishes waits for those who look after the forum. Whom they have invited writes freely. */
export const reviewsPosts = (forum: Forum, uid: number) =>
  isReviewed(forum) && forum.joining !== 'closed' && !forum.admins.includes(uid)

const attributes: Partial<Record<Forum['joining'], number>> = { asked: 1, closed: 2 }

export function forumRecord({ site, member }: Viewer, forum: Forum): ForumRecord {
  const logo = (size: number) => forum.logo || photo(forum.photo[0], size, size, forum.photo[1])
  const cover = (width: number, height: number) =>
    forum.background || photo(forum.photo[0], width, height, forum.photo[1])
  const posts = site.community.posts.filter(({ forums, review }) => forums.includes(forum.id) && !review)
  return {
    id: forum.id,
    fid: forum.id,
    name: forum.name,
    title: forum.title,
    logo: logo(98),
    logo_src: logo(300),
    logo_src_pc_130: logo(130),
    logo_src_pc_98: logo(98),
    summary: forum.summary,
    content: forum.rules,
    type: forum.publishes,
    is_member: flag(member && forum.members.has(member.uid)),
    attribute: attributes[forum.joining] ?? 0,
    pay_forum_open: flag(isPaid(forum)),
    pay_forum_type: forum.joining === 'bought' ? 2 : 1,
    date_subscribed: forum.joining === 'yearly fee' ? '一年' : '',
    post_count: posts.length,
    follow_count: forum.members.size + forum.others,
    member_count: forum.members.size + forum.others,
    essence_count: posts.filter(({ more }) => more?.is_essence).length,
    is_anonymous: flag(forum.nameless !== 'nowhere'),
    background: cover(750, 420),
    background_pc_1184_300: cover(1184, 300),
    background_color: '#508bfe',
  }
}
