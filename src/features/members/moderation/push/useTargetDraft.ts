import { getPushTarget, getPushTargets, type PushTarget, savePushTarget } from '@/api/moderation'
import { type Id, isOk, okReply, partOf, type Reply, withUsual } from '@/api/reply'
import { sending, useWritingUntilSent } from '@/store/keptWriting'
import { mergeChanges } from '@/store/mergeChanges'
import { doOnce } from '@/ui/doOnce'

export interface Chosen {
  id: Id
  name: string
}
export interface TargetDraft extends Required<Omit<PushTarget, 'channel_name' | 'forum_name'>> {
  channels: Chosen[]
  forums: Chosen[]
}

/** The addresses of the robots and what signs their news: the phone mustn't keep them. */
const secrets = {
  wechat: '',
  wechat_sign: '',
  ding: '',
  ding_sign: '',
  flying_book: '',
  flying_book_sign: '',
}

const nameOf = (id: Id) => `robot ${id}`

/** A robot as it is now, or an empty one for a new robot. */
async function targetNow(id: Id): Promise<Reply<TargetDraft>> {
  const reply = id ? await getPushTarget({ id }) : undefined
  if (reply && !isOk(reply)) return reply
  const { channel_name = [], forum_name = [], ...target } = reply?.data ?? {}
  return okReply({
    ...withUsual({ name: '', ...secrets }, target),
    channels: channel_name,
    forums: forum_name,
  })
}

/** The draft of a robot, which its page and both choosers share: the robot as it is now, with the member's changes. */
export function useTargetDraft(id: Id) {
  const { writing, first, open } = useWritingUntilSent<TargetDraft>(Object.keys(secrets))
  return {
    /** The robot as it was before the changes. */
    before: first,
    async load(): Promise<Reply<TargetDraft>> {
      const now = await targetNow(id)
      if (!isOk(now)) return now
      open(nameOf(id), now.data)
      return okReply(writing.value ?? now.data)
    },
  }
}

/**
 * Saves a robot: of a known one what differs from `before`, the rest as it is now. A new one is made once: two would send
 * all news twice.
 */
export async function saveDraft(
  id: Id,
  draft: TargetDraft,
  before: Partial<TargetDraft> = {},
): Promise<Reply | undefined> {
  const now = id ? await targetNow(id) : okReply(draft)
  if (!isOk(now)) return now
  const { form } = mergeChanges(now.data, before, draft)
  const { name, channels, forums, flying_book, flying_book_sign, ...robots } = form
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

export const sendingDraft = (id: Id) => sending(nameOf(id))
