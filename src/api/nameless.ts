import { isRecord } from './habits'
import type { UserSummary } from './records'
import type { Id } from './reply'

/** Whether something bears its writer's name. If not, nothing on it may lead to them. */
export const isNamed = ({ nameless_id }: { nameless_id?: unknown }) => String(nameless_id || 0) === '0'

declare const agreed: unique symbol
/**
 * Under which name a member writes, as the back end is told: 1 for none. Only `ui/publishing/byline.ts` makes it, so
 * that nobody's name shows unasked.
 */
export type Byline = (0 | 1) & { [agreed]: true }

/** What everybody may see of a nameless writer: the site gives them another name and picture. */
const shown = /^(nickname|avatar(_\d+)?|ip_home)$/

/**
 * Takes out of a nameless record what is told of its writer, so that no page has to think of it. Their uid stays where
 * only `writerOf` finds it.
 */
export function withoutWriter(record: Record<string, unknown>) {
  const { user } = record
  if (isNamed(record) || !isRecord(user)) return record
  const left = Object.entries(user).map(([key, value]) => [key, shown.test(key) ? value : undefined])
  const hidden_uid = user.uid || user.hidden_uid
  return { ...record, user_nickname: undefined, user: { ...Object.fromEntries(left), uid: 0, hidden_uid } }
}

/** Who has written something, named or not: to compare it, and for the back end. It may stand in no page or address. */
export const writerOf = ({ user }: { user: Pick<UserSummary, 'uid' | 'hidden_uid'> }): Id =>
  user.uid || user.hidden_uid || 0
