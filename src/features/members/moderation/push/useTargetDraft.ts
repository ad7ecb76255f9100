import { effectScope, watch } from 'vue'
import { getPushTarget, getPushTargets, type PushTarget, savePushTarget } from '@/api/moderation'
import { type Id, isLost, isOk, isSameId, lostReply, okReply, type Reply, withUsual } from '@/api/reply'
import { dropHeld, heldUntilRestart, keptRecords } from '@/store/keptWriting'

interface Chosen {
  id: Id
  name: string
}
export interface TargetDraft extends Required<Omit<PushTarget, 'channel_name' | 'forum_name'>> {
  channels: Chosen[]
  forums: Chosen[]
  /** The name under which a new one was sent without an answer. */
  sentAs: string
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
  sentAs: '',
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
      () => {
        const { name, channels, forums, sentAs } = draft
        return { name, channels, forums, sentAs }
      },
      harmless => keptRecords.put(nameOf(id), harmless),
      { deep: true },
    ),
  )
  return okReply(draft)
}

/** A new target that got no answer may be there all the same: its id, "" when it isn't, nothing when nobody knows. */
async function idOfSent(draft: TargetDraft): Promise<Id | undefined> {
  const targets = await getPushTargets({ page: 1, limit: 100 })
  if (!isOk(targets)) return undefined
  for (const { id, name } of targets.data.data ?? []) {
    if (name !== draft.sentAs) continue
    const target = await getPushTarget({ id })
    if (!isOk(target)) return undefined
    const robots = ['wechat', 'ding', 'flying_book'] as const
    if (robots.every(robot => (target.data[robot] ?? '') === draft[robot])) return id
  }
  return ''
}

/** Sent again, a new one changes what is there: else the robot would tell everything twice. */
export async function saveDraft(id: Id, draft: TargetDraft): Promise<Reply> {
  const known = !id && draft.sentAs ? await idOfSent(draft) : id
  if (known === undefined) return lostReply
  const { name, channels, forums, flying_book, flying_book_sign, sentAs, ...robots } = draft
  const ids = (list: Chosen[]) => list.map(({ id }) => id).join()
  if (!id) draft.sentAs = name
  const reply = await savePushTarget({
    ...robots,
    id: known,
    name,
    fly_book: flying_book,
    fly_book_sign: flying_book_sign,
    channel: ids(channels),
    fid: ids(forums),
  })
  if (!isLost(reply)) draft.sentAs = ''
  return reply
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
