import type { Numeric } from '@/api/records'
import { isLost, isOk, lostReply, okReply, type Reply } from '@/api/reply'
import { ask } from '@/kit/dialogs'
import { keptRecord } from '@/store/keptRecord'

/** Something that went out, until the back end has answered. */
interface Attempt {
  /** Stands for what was sent. */
  mark: number
  /** What was there before. */
  ids: string[]
  /** When it went out, by the phone's own clock. */
  time: number
}

interface Doing<Data> {
  /** What is sent: another sum, for one, makes it another withdrawal. It isn't kept. */
  what: unknown
  /**
   * The ids of all that such calls have left behind, such as withdrawals: a new one tells that the last call has arrived.
   * Missing where the back end doesn't tell.
   */
  traces?: () => Promise<Reply<Numeric[]>>
  /** The back end takes no second one: then another try does no harm. */
  isRefusedTwice?: true
  send: () => Promise<Reply<Data>>
}

/** Makes a number of something, to see later whether it has changed. */
export const markOf = (what: unknown = 0) =>
  [...JSON.stringify(what)].reduce((mark, letter) => (mark * 31 + letter.charCodeAt(0)) % 0xffffffff, 0)

/**
 * Does what can't be taken back, such as a withdrawal, but not twice. While an answer is missing, even if its page was
 * left, the next try looks first whether that one has arrived, and asks the member if nobody can tell. Gives nothing
 * when they don't want it any more.
 */
export async function doOnce<Data>(
  name: string,
  { what, traces, isRefusedTwice, send }: Doing<Data>,
): Promise<Reply<Data | undefined> | undefined> {
  const kept = keptRecord<Attempt>(`sent ${name}`)
  const found = await traces?.()
  // Nobody could tell afterwards whether this one has arrived.
  if (found && isLost(found)) return lostReply
  const ids = idsIn(found)
  const mark = markOf(what)

  const last = kept.get()
  const age = last ? Math.abs(Date.now() - last.time) : Infinity
  if (last && age < hour) {
    const hasArrived = isNew(ids, last)
    if (hasArrived) kept.drop()
    if (hasArrived && last.mark === mark) return arrived
    const content = hasArrived
      ? '上次提交已经成功，确定再提交一次吗？'
      : '上次提交还没有结果，可能仍会成功。再次提交可能会重复。'
    const isSafe = !hasArrived && !running.has(name) && (isRefusedTwice ?? (!!traces && age > minute))
    const until = () => !hasArrived && !kept.get()
    if (!isSafe && !(await ask({ content, confirmText: '仍要提交', until }))) return
  }

  const attempt = { mark, ids, time: Date.now() }
  kept.put(attempt)
  running.add(name)
  const reply = await send()
  running.delete(name)
  const hasArrived = isLost(reply) && !!traces && isNew(idsIn(await traces()), attempt)
  // The member may have sent another one meanwhile.
  if ((!isLost(reply) || hasArrived) && kept.get()?.time === attempt.time) kept.drop()
  return hasArrived ? arrived : reply
}

const arrived = { ...okReply(undefined), msg: '提交成功' }
/** What waits for an answer, by its name. */
const running = new Set<string>()
const minute = 60_000
const hour = 60 * minute
/** A refused list has nothing in it. */
const idsIn = (reply?: Reply<Numeric[]>) => (reply && isOk(reply) ? reply.data.map(String) : [])
const isNew = (ids: string[], { ids: before }: Attempt) => ids.some(id => !before.includes(id))
