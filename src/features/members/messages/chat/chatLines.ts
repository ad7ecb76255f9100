import { isAlike } from '@/api/alike'
import type { ImMessage } from '@/api/messageServer'
import { type Id, isOn, isSameId } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { randomId } from '@/kit/device'
import { date, parseTime } from '@/kit/format'

/** A message, as the chat's page keeps it. */
export interface ChatLine extends Omit<ImMessage, 'id'> {
  /** Tells messages apart. It stays the same when the message gets its id. */
  key: string
  /** Missing until the server has told it. */
  id?: Id
  /**
   * The server hasn't taken it, as far as anybody knows. "new" and "again": it is on its way, the latter after an answer
   * that got lost. "failed": it waits for the member.
   */
  unsent?: 'new' | 'again' | 'failed'
}

/** A message that is sent or heard now. */
export const newLine = (
  message: Pick<ChatLine, 'id' | 'content' | 'contentType' | 'self' | 'avatar' | 'unsent'>,
): ChatLine => ({
  ...message,
  key: String(message.id ?? randomId()),
  date: date('G:i', siteNow()),
  is_show_time: 1,
  sendTime: siteNow(),
})

export const lineIds = (lines: { id?: Id }[]) =>
  new Set(lines.flatMap(({ id }) => (id === undefined ? [] : String(id))))

/** The keys of all messages that the server has. */
export const saidIn = (lines: ChatLine[]) => new Set(lines.flatMap(({ key, unsent }) => (unsent ? [] : key)))

/**
 * Joins the server's `newest` messages to a chat. `said`: the keys that were there before the call; those that the
 * server no longer has were taken back. All lists begin with the oldest message.
 */
export function joinNewest(lines: ChatLine[], newest: ImMessage[], said: Set<string>): ChatLine[] {
  const left = [...lines]
  const take = (isIt: (line: ChatLine) => boolean) => {
    const place = left.findIndex(isIt)
    return place < 0 ? undefined : left.splice(place, 1)[0]
  }
  const fresh = lineIds(newest)
  const isFresh = ({ id }: ChatLine) => fresh.has(String(id))
  // A message without an id is a new one, too.
  const start = lines.findIndex(line => line.id === undefined || isFresh(line))
  const older = lines.some(isFresh) ? lines.slice(0, start) : []

  const messages = new Map(newest.map(message => [String(message.id), message]))
  const joined = [...messages.values()].map(message => {
    const line =
      take(({ id }) => isSameId(id, message.id)) ??
      // The same message without its id: it was heard so, or the answer to sending it is still on its way.
      take(
        ({ id, self, content }) =>
          id === undefined && isOn(self) === isOn(message.self) && isAlike(content, message.content),
      )
    return line
      ? Object.assign(line, { id: message.id, unsent: undefined })
      : { ...message, key: String(message.id) }
  })
  const later = left.filter(line => !older.includes(line) && !said.has(line.key))
  return [...older, ...joined, ...later]
}

/** Reads a time: seconds, milliseconds, a date, or "9:05" of today. */
function moment(time: number | string = '', now: number) {
  if (Number(time) >= 1e12) return Number(time)
  return parseTime(/^\d+:/.test(String(time)) ? `${date('Y-m-d', now)} ${time}` : time)
}

const fiveMinutes = 300_000

/** Whether a message can be taken back: one's own, for five minutes. */
export function mayRecall({ id, self, sendTime, send_time, time, date }: ChatLine, now = siteNow()) {
  const sent = [sendTime, send_time, time, date].map(given => moment(given, now)).find(sent => !isNaN(sent))
  return isOn(self) && id !== undefined && sent !== undefined && now - sent <= fiveMinutes
}
