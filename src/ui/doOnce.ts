import type { Open } from '@/api/call'
import { isLost, isOk, mayBeDone, noReply, okReply, type RawNumber, type Reply } from '@/api/reply'
import { watchMember } from '@/api/session'
import { ask, toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { keptRecord } from '@/store/keptRecord'

/** Something that went out, until the back end has answered. */
interface Attempt {
  /** What was there before. */
  ids: string[]
  /** When it went out, by the phone's own clock. */
  time: number
}

interface Doing<Data> {
  /**
   * All that such calls have left behind, such as the numbers of withdrawals: a new one tells that the last call has
   * arrived. Missing where the back end doesn't tell. `isSure`: none waits for an answer, so what the page knows will do.
   */
  traces?: (isSure: boolean) => Promise<Reply<RawNumber[]>>
  /**
   * Each time leaves one trace, so two mean that it was done twice: browsers repeat what a broken connection hasn't
   * answered, and some back ends take both. The member reads this then.
   */
  ifTwice?: string
  /** A second one does no harm: the back end refuses it, or it is easily deleted. */
  isHarmless?: boolean
  send: (open: Open<'doOnce'>) => Promise<Reply<Data>>
}

/**
 * Does what can't be taken back, such as a withdrawal, but not twice. While an answer is missing, even if its page was
 * left, the next try looks first whether that one has arrived, and asks the member. Gives nothing when they don't want
 * it any more, or have gone on before anything was sent.
 */
export async function doOnce<Data>(
  name: string,
  { traces, ifTwice, isHarmless, send }: Doing<Data>,
): Promise<Reply<Data | undefined> | undefined> {
  const kept = keptRecord<Attempt>(`sent ${name}`)
  const isHere = stayed()
  const isSame = watchMember()
  const last = kept.get()
  const found = await traces?.(!last)
  if (!isHere()) return
  // Nobody could tell afterwards whether this one has arrived.
  if (found && isLost(found)) return noReply('网络繁忙')
  const ids = idsIn(found)

  const age = last ? Math.abs(Date.now() - last.time) : Infinity
  if (last && age < hour) {
    const hasArrived = newIn(ids, last).length > 0
    if (hasArrived) kept.drop()
    const content = hasArrived
      ? '上次提交已经成功，确定再提交一次吗？'
      : '上次提交还没有结果，可能仍会成功。再次提交可能会重复。'
    const isSafe = !hasArrived && (isHarmless || (!running.has(name) && !!traces && age > minute))
    const until = () => !hasArrived && !kept.get()
    if (!isSafe && !(await ask({ content, confirmText: '仍要提交', until })))
      return until() ? noReply('上次提交已有结果，请核对后再提交') : undefined
  }

  const earlier = kept.get()
  const attempt = { ids, time: Date.now() }
  // It outlives a logout, too: whoever logs in again mustn't send it twice.
  kept.put(attempt, { isOwed: true })
  running.add(name)
  latest.set(name, attempt)
  const reply = await send(({ opened }) => opened).finally(() => running.delete(name))
  // Whoever has logged in meanwhile has traces of their own.
  const left = async () => (isSame() ? newIn(idsIn(await traces?.(false)), attempt).length : 0)
  const hasArrived = mayBeDone(reply) && (await left()) > 0
  // The member may have sent another one meanwhile.
  if ((!isLost(reply) || hasArrived) && kept.get()?.time === attempt.time) {
    kept.drop()
    // A refusal, as of a wrong password, tells nothing of the one before: that may still arrive.
    if (earlier && !isOk(reply) && !hasArrived) kept.put(earlier, { isOwed: true })
  }
  // Nobody waits for this. After another sending the second trace may be that one's.
  if (ifTwice && (isOk(reply) || hasArrived))
    void left().then(
      count => count > 1 && latest.get(name) === attempt && toast(ifTwice, { duration: 8000, holds: 3000 }),
    )
  return hasArrived ? { ...okReply(undefined), msg: '提交成功' } : reply
}

/** What waits for an answer, by its name. */
const running = new Set<string>()
/** What went out last, by its name. */
const latest = new Map<string, Attempt>()
const minute = 60_000
const hour = 60 * minute
/** A refused list has nothing in it. */
const idsIn = (reply?: Reply<RawNumber[]>) => (reply && isOk(reply) ? reply.data.map(String) : [])
const newIn = (ids: string[], { ids: before }: Attempt) => ids.filter(id => !before.includes(id))
