import type { ChannelRecord } from '@/api/channels'

/** Live rooms, and channels without a title, can't be arranged. */
export const canBeArranged = ({ sign, title }: ChannelRecord) => sign !== 'weixinzhibo' && !!title?.trim()

/** Puts the channels that can be arranged into this order; all others keep their places. */
export function arrange(row: ChannelRecord[], order: ChannelRecord[]) {
  const next = order.values()
  return row.flatMap(channel => (canBeArranged(channel) ? (next.next().value ?? []) : channel))
}

/** The ids of a row, as the back end wants them. */
export const idsOf = (row: ChannelRecord[]) => [...new Set(row.map(({ id }) => Number(id)))].join()
