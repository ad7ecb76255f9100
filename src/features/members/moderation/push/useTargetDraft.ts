import { effectScope, watch } from 'vue'
import { getPushTarget, getPushTargets, type PushTarget, savePushTarget } from '@/api/moderation'
import { type Id, isOk, isSameId, okReply, partOf, type Reply, withUsual } from '@/api/reply'
import { watchMember } from '@/api/session'
import { keptRecord } from '@/store/keptRecord'
import { heldUntilRestart, keptWriting, sending } from '@/store/keptWriting'
import { mergeChanges } from '@/store/mergeChanges'
import { doOnce } from '@/ui/doOnce'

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

const nameOf = (id: Id) => `push-target-${id}`
/** The draft holds the robots' secrets, which the phone mustn't keep. */
const secretName = (id: Id) => `secret ${nameOf(id)}`

type Harmless = Pick<TargetDraft, 'name' | 'channels' | 'forums'>
const harmlessOf = ({ name, channels, forums }: Harmless): Harmless => ({ name, channels, forums })
/** What the phone does keep, with the record that it began with. */
const harmlessPart = (id: Id) => keptRecord<Harmless & { first?: Harmless }>(nameOf(id))

/** The draft of a robot, which its page and both choosers share: the robot as it is now, with the member's changes. */
export async function loadDraft(id: Id): Promise<Reply<TargetDraft>> {
  const reply = id ? await getPushTarget({ id }) : undefined
  if (reply && !isOk(reply)) return reply
  const { channel_name = [], forum_name = [], ...target } = reply?.data ?? {}
  const record = { ...withUsual(empty(), target), channels: channel_name, forums: forum_name }
  const isShared = !!keptWriting(secretName(id))
  const draft = heldUntilRestart(secretName(id), () => record)
  if (isShared) return okReply(draft)

  const kept = harmlessPart(id).get()
  if (kept) Object.assign(draft, mergeChanges(harmlessOf(record), kept.first ?? {}, harmlessOf(kept)).form)
  const isOwn = watchMember()
  // The draft is watched also after the first page has closed.
  effectScope(true).run(() =>
    watch(
      () => harmlessOf(draft),
      own => {
        // A late answer may change it after a logout.
        if (!isOwn()) return
        const first = keptWriting<TargetDraft>(secretName(id))?.first
        harmlessPart(id).put({ ...own, first: harmlessOf({ ...record, ...first }) })
      },
      { deep: true },
    ),
  )
  return okReply(draft)
}

/** The robot as it was before the member's changes. */
export const robotBefore = (id: Id) => keptWriting<TargetDraft>(secretName(id))?.first ?? {}

/** Saves a robot. A new one is made once: two would send all news twice. */
export async function saveDraft(id: Id, draft: TargetDraft): Promise<Reply | undefined> {
  const { name, channels, forums, flying_book, flying_book_sign, ...robots } = draft
  const ids = (list: Chosen[]) => list.map(({ id }) => id).join()
  const send = () =>
    savePushTarget({
      ...robots,
      id,
      name,
      fly_book: flying_book,
      fly_book_sign: flying_book_sign,
      channel: ids(channels),
      fid: ids(forums),
    })
  const traces = () =>
    partOf(getPushTargets({ page: 1, limit: 100 }), ({ data = [] }) => data.map(({ id }) => id))
  return id ? send() : doOnce('push target', { traces, send })
}

export function sendingDraft(id: Id) {
  const taken = sending(secretName(id))
  return () => {
    const isWhole = taken()
    if (isWhole) harmlessPart(id).drop()
    return isWhole
  }
}

export const isAmong = (list: Chosen[], { id }: Chosen) => list.some(other => isSameId(other.id, id))
export function toggle(list: Chosen[], one: Chosen) {
  const place = list.findIndex(other => isSameId(other.id, one.id))
  if (place < 0) list.push({ id: one.id, name: one.name })
  else list.splice(place, 1)
}
