import { effectScope, watch } from 'vue'
import { getPushTarget, type PushTarget } from '@/api/moderation'
import { type Id, isOk, isSameId, okReply, type Reply, withUsual } from '@/api/reply'
import { dropHeld, heldUntilRestart, keptRecords } from '@/store/keptWriting'

interface Chosen {
  id: Id
  name: string
}
export interface TargetDraft extends Required<Omit<PushTarget, 'channel_name' | 'forum_name'>> {
  channels: Chosen[]
  forums: Chosen[]
}

const empty = (): TargetDraft => ({
  name: '',
  wechat: '',
  wechat_sign: '',
  ding: '',
  ding_sign: '',
  flying_book: '',
  flying_book_sign: '',
  channels: [],
  forums: [],
})

const nameOf = (id: Id) => `push-target-${id}` as const
/** Secrets of robots: the phone keeps only the name and what was chosen. */
const heldDraft = (id: Id) => heldUntilRestart(`secret ${nameOf(id)}`, () => ({}))

/** The editor and both choosers fill in the same one. Whichever opens first asks what the back end knows of it. */
export async function loadDraft(id: Id): Promise<Reply<TargetDraft>> {
  const held = heldDraft(id)
  const reply = id && !held.draft ? await getPushTarget({ id }) : undefined
  if (held.draft) return okReply(held.draft)
  if (reply && !isOk(reply)) return reply
  const { channel_name = [], forum_name = [], ...target } = reply?.data ?? {}
  const known = { ...withUsual(empty(), target), channels: channel_name, forums: forum_name }
  held.atFirst = JSON.stringify(known)
  held.draft = { ...known, ...keptRecords.get(nameOf(id)) }
  const { draft } = held
  // It outlives the page that came first.
  effectScope(true).run(() =>
    watch(
      () => ({ name: draft.name, channels: draft.channels, forums: draft.forums }),
      harmless => keptRecords.put(nameOf(id), harmless),
      { deep: true },
    ),
  )
  return okReply(draft)
}
export function dropDraft(id: Id) {
  dropHeld(`secret ${nameOf(id)}`)
  keptRecords.drop(nameOf(id))
}

/** What nobody has changed is asked for anew the next time. */
export function leaveDraft(id: Id) {
  const { draft, atFirst } = heldDraft(id)
  if (JSON.stringify(draft) === atFirst) dropDraft(id)
}

/** Ids come as numbers or texts. */
export const isAmong = (list: Chosen[], { id }: Chosen) => list.some(other => isSameId(other.id, id))
export function toggle(list: Chosen[], one: Chosen) {
  const place = list.findIndex(other => isSameId(other.id, one.id))
  if (place < 0) list.push({ id: one.id, name: one.name })
  else list.splice(place, 1)
}
