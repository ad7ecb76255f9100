/*
 * Finds a site's forums, decides who may read or administer them, and turns a forum into the
 * record that the app receives. The functions work from a viewer, whose `member` is missing for a
 * guest. Nothing is kept between calls, so counts and membership are worked out anew for each
 * record.
 */
import type { ForumRecord } from '@/api/records'
import { flag } from './call'
import type { Viewer } from './people'
import { photo } from './pictures'
import type { Forum } from './seed'

/** What a forum that reviews its new members asks them. */
export const askedToJoin = '请简单介绍一下自己，管理员会尽快处理'

/**
 * Ids from a query are strings, so "3" has to find forum 3. A missing id becomes NaN, which equals
 * no id, and gives undefined.
 */
export const forumById = ({ site }: Pick<Viewer, 'site'>, id: unknown) =>
  site.community.forums.find(forum => forum.id === Number(id))

/**
 * A member with `admin` set passes for any `fid`, without a look at the forum.
 */
export const administers = ({ site, member }: Viewer, fid: unknown) =>
  !!member && (!!member.admin || !!forumById({ site }, fid)?.admins.includes(member.uid))

/** Whether this forum's posts may be read. */
export function mayVisit({ member }: Viewer, { joining, members }: Forum) {
  const free = joining === 'open' || joining === 'asked'
  return free || (!!member && (!!member.admin || members.has(member.uid)))
}

/**
 * `pay_forum_type` is 1 for free forums as well, so it tells something only together with
 * `pay_forum_open`. A forum with 3 members and 40 `others` has a `follow_count` of 43.
 */
export function forumRecord({ site, member }: Viewer, forum: Forum): ForumRecord {
  const logo = (size: number) => photo(forum.photo[0], size, size, forum.photo[1])
  const paid = forum.joining === 'yearly fee' || forum.joining === 'bought'
  return {
    id: forum.id,
    fid: forum.id,
    name: forum.name,
    logo: logo(98),
    logo_src: logo(300),
    logo_src_pc_130: logo(130),
    logo_src_pc_98: logo(98),
    summary: forum.summary,
    content: forum.rules,
    type: forum.publishes,
    is_member: flag(member && forum.members.has(member.uid)),
    attribute: forum.joining === 'closed' ? 2 : 1,
    pay_forum_open: flag(paid),
    pay_forum_type: forum.joining === 'bought' ? 2 : 1,
    date_subscribed: forum.joining === 'yearly fee' ? '一年' : '',
    post_count: site.community.posts.filter(({ forums }) => forums.includes(forum.id)).length,
    follow_count: forum.members.size + forum.others,
    is_anonymous: 1,
    background: photo(forum.photo[0], 750, 420, forum.photo[1]),
    background_color: '#508bfe',
  }
}
