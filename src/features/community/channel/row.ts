import type { ChannelRecord } from '@/api/channels'
import { isSameId } from '@/api/reply'

/** Live rooms, and channels without a title, can't be arranged. */
export const canBeArranged = ({ sign, title }: ChannelRecord) => sign !== 'weixinzhibo' && !!title?.trim()

/** Puts the channels that can be arranged into this order; all others keep their places. */
export function arrange(row: ChannelRecord[], order: ChannelRecord[]) {
  const next = order.values()
  return row.flatMap(channel => (canBeArranged(channel) ? (next.next().value ?? []) : channel))
}

/**
 * What a member has made of a row that has changed since: the channels that they have added or removed, and the order if
 * they have changed it. `before` is the row with which they began.
 */
export function laidOver(now: ChannelRecord[], before: ChannelRecord[], own: ChannelRecord[]) {
  const isIn = (row: ChannelRecord[]) => (channel: ChannelRecord) =>
    row.some(({ id }) => isSameId(id, channel.id))
  const isOutside = (row: ChannelRecord[]) => (channel: ChannelRecord) => !isIn(row)(channel)
  const row = [
    ...now.filter(channel => isIn(own)(channel) || isOutside(before)(channel)),
    ...own.filter(isOutside(before)).filter(isOutside(now)),
  ]
  const isInOldOrder = rowIds(before.filter(isIn(own))) === rowIds(own.filter(isIn(before)))
  return isInOldOrder ? row : [...own.filter(isIn(row)), ...row.filter(isOutside(own))]
}

/** The ids of a row, as the back end wants them. */
export const rowIds = (row: ChannelRecord[]) => [...new Set(row.map(({ id }) => Number(id)))].join()
