import type { Open } from '@/api/call'
import { isOk, mayBeDone, okReply, type Reply } from '@/api/reply'
import { forAsker, watchMember } from '@/api/session'
import { choose, toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { insist } from '@/ui/publishing/sendOnce'
import { changedFields, hasTaken, type Known, mergeChanges, snapshot } from '@/store/mergeChanges'

export interface Changes<Form extends object> {
  /** What the form began with, and has been sent as. Missing for what the member has just chosen, whatever was there. */
  known?: Known<Form>
  /** What the member has made of it: for things added to a list, or removed, of how it is now. */
  own: Partial<Form> | ((now: Form) => Partial<Form>)
  /** Asks for what is to be changed, as a form would begin with it now. */
  now: () => Promise<Reply<Form>>
  /** What members call each field. Things that make sense only together, such as town and street, are one field. */
  words: Record<keyof Form, string>
  send: (form: Form, open: Open<'sendChanges'>) => Promise<Reply>
}

/**
 * Sends what a member has changed in a form, laid over how things are now. What was changed elsewhere, too, isn't
 * overwritten unseen: the member chooses. If they want the latest, the form shows it, and nothing is sent yet.
 */
export async function sendChanges<Form extends object>({
  known = {},
  own: given,
  now,
  words,
  send,
}: Changes<Form>) {
  const isHere = stayed()
  const isSame = watchMember()
  const reply = await forAsker(now)
  if (!isOk(reply)) return reply
  // Nothing goes out in the name of whoever has logged in meanwhile.
  if (!isSame()) return
  const record = reply.data
  const own = typeof given === 'function' ? given(record) : given
  const { form, clashes } = mergeChanges(record, known, own)
  const first: Partial<Form> = (known.first ??= {})
  if (clashes.length) {
    const names = clashes.map(field => words[field]).join('、')
    if (!isHere()) return void toast(`“${names}”已在别处修改过，您的修改还没有提交`)
    const chosen = await chooseVersion(`“${names}”`)
    if (!chosen) return
    if (chosen === 'latest') {
      for (const field of clashes) {
        own[field] = structuredClone(record[field])
        first[field] = structuredClone(record[field])
      }
      return void toast('已换成最新内容，请核对后再提交')
    }
  }
  const changes = changedFields<Form>(record, form)
  // Whoever has chosen isn't asked again about the same change.
  for (const field of changes) first[field] = structuredClone(record[field])
  known.sent = snapshot(form, changes)
  const answer = await send(form, ({ opened }) => opened)
  if (isOk(answer)) return answer
  // It may have arrived. A later look couldn't tell it from a change of somebody else.
  const after = mayBeDone(answer) ? await insist(now) : answer
  const isTaken = isOk(after) && hasTaken(known.sent, record, after.data)
  return isTaken ? { ...okReply(undefined), msg: '保存成功' } : answer
}

/** Asks whose version of something counts that the member has changed, and somebody else since. */
export async function chooseVersion(what: string) {
  const [mine, latest] = ['用我的内容', '用最新内容'] as const
  const chosen = await choose([mine, latest], {
    title: `${what}已在别处修改过`,
    content: `“${mine}”会覆盖那里的修改。“${latest}”会放弃您对同一处的修改。`,
  })
  return chosen && (chosen === mine ? 'mine' : 'latest')
}
