/*
 * Turns channels into the records that lists show, and works out which channels stand on a
 * caller's home tab. A member's own list of ids, kept per site under their uid, decides both
 * choice and order; everybody else gets the site's channels without the optional and hidden ones.
 */
import { type Call, flag } from '../call'
import type { Channel } from '../seed'
import { editorsChannels } from '../seed/channels'
import { knownChannels, knownMembers } from '../seed/known'
import { perSite } from '../site'

export const channelRecord = ({ id, title, sign = '', carries, fixed }: Channel, index: number) => ({
  id,
  title,
  sign,
  is_index: flag(id === knownChannels.recommend),
  recommend_open: flag(carries && !carries.long),
  recommend_first_open: 0,
  fixed: flag(fixed),
  isShow: 1,
  SortNumber: index + 1,
})

/** The channels that members have put on their home tab, in their order. */
export const channelRows = perSite(
  () => new Map<number, number[]>([[knownMembers.channelEditor, editorsChannels]]),
)

/** The channels on the caller's home tab. */
export function ownChannels({ site, member }: Call): Channel[] {
  const { channels } = site.community
  const chosen = member && channelRows(site).get(member.uid)
  if (!chosen) return channels.filter(({ optional, hidden }) => !optional && !hidden)
  // An id without a channel becomes an empty array, which flatMap drops.
  return chosen.flatMap(id => channels.find(channel => channel.id === id) ?? [])
}
