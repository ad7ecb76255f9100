import type { Site } from '../site'
import { writtenReviews } from '../shop/reviews'

/**
 * Ends a membership. Name, picture and all else that tells of somebody are gone at once; what they have written stays
 * without a name.
 */
export function leave(site: Site, uid: number) {
  const { members, forums, posts, clips, long = [], comments } = site.community
  const isTheirs = ({ by }: { by: number }) => by === uid
  for (const written of [...posts, ...clips, ...long, ...[...comments.values()].flat()].filter(isTheirs))
    written.anonymous = true
  for (const { more } of posts)
    if (Array.isArray(more?.at_user)) more.at_user = more.at_user.filter(other => other.uid !== uid)
  for (const review of [...writtenReviews(site).values()].flat())
    if (review.uid === uid) Object.assign(review, { uid: 0, nickname: '匿名用户', avatar: '', icon: '' })
  for (const forum of forums) {
    forum.members.delete(uid)
    forum.admins = forum.admins.filter(admin => admin !== uid)
  }
  site.follows.forget(uid)
  for (const list of [members, site.accounts]) {
    const place = list.findIndex(one => one.uid === uid)
    if (place >= 0) list.splice(place, 1)
  }
  site.tokens.dropAll(uid)
}
