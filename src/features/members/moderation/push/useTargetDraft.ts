import { reactive } from 'vue'
import type { PushTarget } from '@/api/moderation'
import type { Id } from '@/api/reply'
import { writingInMemory } from '@/store/keptWriting'

interface Chosen {
  id: Id
  name: string
}
export interface TargetDraft extends Required<Omit<PushTarget, 'channel_name' | 'forum_name'>> {
  channels: Chosen[]
  forums: Chosen[]
  /** What the back end knows of it is in here. */
  isLoaded: boolean
}

const empty = (): TargetDraft =>
  reactive({
    name: '',
    wechat: '',
    wechat_sign: '',
    ding: '',
    ding_sign: '',
    flying_book: '',
    flying_book_sign: '',
    channels: [],
    forums: [],
    isLoaded: false,
  })
/** Secrets of robots: the phone doesn't keep them. */
const drafts = writingInMemory(empty)
const nameOf = (id: Id) => `push-target-${id}`

/** The editor and both choosers fill in the same one. */
export const openDraft = (id: Id) => drafts.open(nameOf(id))
export const dropDraft = (id: Id) => drafts.drop(nameOf(id))

/** Ids come as numbers or texts. */
export const isAmong = (list: Chosen[], { id }: Chosen) => list.some(other => String(other.id) === String(id))
export function toggle(list: Chosen[], one: Chosen) {
  const place = list.findIndex(other => String(other.id) === String(one.id))
  if (place < 0) list.push({ id: one.id, name: one.name })
  else list.splice(place, 1)
}
