import type { ImMessage } from '@/api/messageServer'
import { type Id, isOn, isSameId } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { randomId } from '@/kit/device'
import { parseTime } from '@/kit/format'

/** A message as the page holds it. */
export interface ChatLine extends Omit<ImMessage, 'id'> {
  /** Stays the same when the message gets its id. */
  key: string
  /** Missing until the server has told it. */
  id?: Id
  /** The server hasn't taken it yet. */
  isUnderWay?: boolean
}

const timeOfDay = (now: Date) => `${now.getHours()}:${String(now.getMinutes()).padStart(2, '0')}`

/** A message that is sent or heard now. */
export const newLine = (
  message: Pick<ChatLine, 'id' | 'content' | 'contentType' | 'self' | 'avatar' | 'isUnderWay'>,
): ChatLine => ({
  ...message,
  key: String(message.id ?? randomId()),
  date: timeOfDay(new Date(siteNow())),
  is_show_time: 1,
  sendTime: siteNow(),
})

export const idsOf = (lines: { id?: Id }[]) =>
  new Set(lines.flatMap(({ id }) => (id === undefined ? [] : String(id))))

/** By their keys: what has been said, as far as the chat shows it. */
export const saidIn = (lines: ChatLine[]) =>
  new Set(lines.flatMap(({ key, isUnderWay }) => (isUnderWay ? [] : key)))

/**
 * Brings the end of a chat up to date with the server's `newest` messages. `said` stood there when they were asked
 * for: what is missing among them has been taken back. All lists begin with the oldest.
 */
export function joinNewest(lines: ChatLine[], newest: ImMessage[], said: Set<string>): ChatLine[] {
  const left = [...lines]
  const take = (isIt: (line: ChatLine) => boolean) => {
    const place = left.findIndex(isIt)
    return place < 0 ? undefined : left.splice(place, 1)[0]
  }
  const fresh = idsOf(newest)
  const isFresh = ({ id }: ChatLine) => fresh.has(String(id))
  // A line without an id is new, too, and may stand before the first that has one.
  const start = lines.findIndex(line => line.id === undefined || isFresh(line))
  const older = lines.some(isFresh) ? lines.slice(0, start) : []

  const messages = new Map(newest.map(message => [String(message.id), message]))
  const joined = [...messages.values()].map(message => {
    const line =
      take(({ id }) => isSameId(id, message.id)) ??
      // One that came without its id, or that the server has taken, but whose answer is still on its way.
      take(
        ({ id, self, content }) =>
          id === undefined && isOn(self) === isOn(message.self) && content === message.content,
      )
    return line ? Object.assign(line, { id: message.id }) : { ...message, key: String(message.id) }
  })
  const later = left.filter(line => !older.includes(line) && !said.has(line.key))
  return [...older, ...joined, ...later]
}

/** Times come in seconds, in milliseconds, as "9:05" of today or as a date. */
function moment(time: number | string | undefined, now: Date) {
  if (time === undefined || time === '') return NaN
  const number = Number(time)
  if (!Number.isNaN(number)) return number < 1e12 ? number * 1000 : number
  const [, hours, minutes, seconds = 0] = /^(\d{1,2}):(\d{2})(?::(\d{2}))?$/.exec(String(time)) ?? []
  return hours ? new Date(now).setHours(+hours, Number(minutes), +seconds, 0) : parseTime(time)
}

const fiveMinutes = 300_000

/** Own messages can be taken back for a while. */
export function mayRecall(
  { id, self, sendTime, send_time, time, date }: ChatLine,
  now = new Date(siteNow()),
) {
  const sent = [sendTime, send_time, time, date].map(given => moment(given, now)).find(sent => !isNaN(sent))
  return isOn(self) && id !== undefined && sent !== undefined && now.getTime() - sent <= fiveMinutes
}
