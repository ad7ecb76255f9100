import { effectScope, watch } from 'vue'
import { getPushTarget, getPushTargets, type PushTarget, savePushTarget } from '@/api/moderation'
import { type Id, isLost, isOk, isSameId, lostReply, okReply, type Reply, withUsual } from '@/api/reply'
import { keptRecord } from '@/store/keptRecord'
import { dropWriting, heldUntilRestart } from '@/store/keptWriting'

interface Chosen {
  id: Id
  name: string
}
export interface TargetDraft extends Required<Omit<PushTarget, 'channel_name' | 'forum_name'>> {
  channels: Chosen[]
  forums: Chosen[]
  /** The name of a new robot that was sent, when the answer got lost. */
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

const nameOf = (id: Id) => `push-target-${id}`
const harmlessPart = (id: Id) =>
  keptRecord<Pick<TargetDraft, 'name' | 'channels' | 'forums' | 'sentAs'>>(nameOf(id))
/** The draft with the robot's secrets, which the phone mustn't keep. It keeps only the name and what was chosen. */
const heldDraft = (id: Id) =>
  heldUntilRestart(`secret ${nameOf(id)}`, (): { draft?: TargetDraft; atFirst?: string } => ({}))

/** The draft of a robot, shared by its page and both choosers. The first page that opens loads it. */
export async function loadDraft(id: Id): Promise<Reply<TargetDraft>> {
  const held = heldDraft(id)
  const reply = id && !held.draft ? await getPushTarget({ id }) : undefined
  if (held.draft) return okReply(held.draft)
  if (reply && !isOk(reply)) return reply
  const { channel_name = [], forum_name = [], ...target } = reply?.data ?? {}
  const known = { ...withUsual(empty(), target), channels: channel_name, forums: forum_name }
  held.atFirst = JSON.stringify(known)
  held.draft = { ...known, ...harmlessPart(id).get() }
  const { draft } = held
  // The draft is watched also after the first page has closed.
  effectScope(true).run(() =>
    watch(
      () => {
        const { name, channels, forums, sentAs } = draft
        return { name, channels, forums, sentAs }
      },
      harmless => harmlessPart(id).put(harmless),
      { deep: true },
    ),
  )
  return okReply(draft)
}

/** Looks for a new robot whose answer got lost. Gives its id, "" if it isn't there, or nothing if that isn't known. */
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

/** Saves a robot. If a new one was sent before, the second try changes that one: two would send all news twice. */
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
  dropWriting(`secret ${nameOf(id)}`)
  harmlessPart(id).drop()
}

/** Drops a draft without changes, so that it is loaded anew the next time. */
export function leaveDraft(id: Id) {
  const { draft, atFirst } = heldDraft(id)
  if (JSON.stringify(draft) === atFirst) dropDraft(id)
}

export const isAmong = (list: Chosen[], { id }: Chosen) => list.some(other => isSameId(other.id, id))
export function toggle(list: Chosen[], one: Chosen) {
  const place = list.findIndex(other => isSameId(other.id, one.id))
  if (place < 0) list.push({ id: one.id, name: one.name })
  else list.splice(place, 1)
}
