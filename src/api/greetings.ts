import { edit, post, type Rows, send } from './call'
import type { Numeric } from './records'
import type { Id } from './reply'

export interface BlessCard {
  uid: Id
  user?: { avatar_64?: string; nickname?: string; birth?: string; joined?: string }
  /** Wishes are taken until it is over. */
  day?: string
  /** The id of the prepared wishes. */
  bless_id?: Id
  background?: string
  title?: string
  img?: string
  cover?: string
  content?: string
  tip?: string
}
export interface BlessWish {
  id: Id
  cover?: string
  content?: string
  user?: { avatar_64?: string; nickname?: string }
}
export const blessInfo = post<{ logId: Id }, BlessCard>('vyapi/bless/info', { yes: 'ok' })
export const blessCollectLog = post<Rows & { logId: Id }, { list: BlessWish[]; total: Numeric }>(
  'vyapi/bless/collect_log',
  { yes: 'ok', empty: { list: [], total: 0 } },
)
/** Adds the member's wish, or replaces it. */
export const blessCollect = edit<{ logId: Id; cover: string; content: string }>('vyapi/bless/collect', {
  yes: 'ok',
})
export type OwnWish = Partial<Pick<BlessWish, 'cover' | 'content'>>
/** The member's own wish; nothing when there is none yet. */
export const blessCollectInfo = send<{ logId: Id }, OwnWish | undefined>('vyapi/bless/collect_info', {
  yes: 'ok',
})
/** `to`: 1 a leader, 2 a colleague, 3 somebody whom the member leads. */
export const blessWordRand = post<{ blessId: Id; to: number }, { content: string }>('vyapi/bless/word_rand', {
  yes: 'ok',
})
