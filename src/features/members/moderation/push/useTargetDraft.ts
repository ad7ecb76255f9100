import {
  editUserMessage,
  editUserMessageTwo,
  getPushTarget,
  getPushTargets,
  type PushTarget,
} from '@/api/moderation'
import { type Id, isOk, okReply, partOf, type Reply } from '@/api/reply'
import { useForumWord } from '@/store/init'
import { sending, useWritingUntilSent } from '@/store/keptWriting'
import type { Known } from '@/store/mergeChanges'
import { doOnce } from '@/ui/doOnce'
import { sendChanges } from '@/ui/sendChanges'

export interface Chosen {
  id: Id
  name: string
}
/** A robot in a group of another app, and what signs its news: neither is worth anything without the other. */
interface Robot {
  address: string
  sign: string
}
export interface TargetDraft {
  name: string
  channels: Chosen[]
  forums: Chosen[]
  wechat: Robot
  ding: Robot
  flying_book: Robot
}

const words = (): Record<keyof TargetDraft, string> => ({
  name: '名称',
  channels: '频道更新消息',
  forums: `${useForumWord().value}更新消息`,
  wechat: '企业微信',
  ding: '钉钉',
  flying_book: '飞书',
})

const draftOf = (target: Partial<PushTarget> = {}): TargetDraft => ({
  name: target.name ?? '',
  channels: target.channel_name ?? [],
  forums: target.forum_name ?? [],
  wechat: { address: target.wechat ?? '', sign: target.wechat_sign ?? '' },
  ding: { address: target.ding ?? '', sign: target.ding_sign ?? '' },
  flying_book: { address: target.flying_book ?? '', sign: target.flying_book_sign ?? '' },
})

const idsOf = (chosen: Chosen[]) => chosen.map(({ id }) => id).join()
const fieldsOf = ({ name, channels, forums, wechat, ding, flying_book }: TargetDraft) => ({
  name,
  wechat: wechat.address,
  wechat_sign: wechat.sign,
  ding: ding.address,
  ding_sign: ding.sign,
  fly_book: flying_book.address,
  fly_book_sign: flying_book.sign,
  channel: idsOf(channels),
  fid: idsOf(forums),
})

const nameOf = (id: Id) => `robot ${id}`
const targetNow = (id: Id) => partOf(getPushTarget({ id }), draftOf)

/** The draft of a push target, which its page and both choosers share: as it is now, with the member's changes. */
export function useTargetDraft(id: Id) {
  // The phone mustn't keep the robots.
  const { writing, known, open } = useWritingUntilSent<TargetDraft>(['wechat', 'ding', 'flying_book'])
  return {
    known,
    async load(): Promise<Reply<TargetDraft>> {
      const now = id ? await targetNow(id) : okReply(draftOf())
      if (!isOk(now)) return now
      open(nameOf(id), now.data)
      return okReply(writing.value ?? now.data)
    },
  }
}

/** Saves a push target. A new one is made once: two would send all news twice. */
export function saveDraft(id: Id, own: TargetDraft, known?: Known<TargetDraft>) {
  if (id)
    return sendChanges({
      known,
      own,
      words: words(),
      now: () => targetNow(id),
      send: (draft, open) => open(editUserMessage)({ id, ...fieldsOf(draft) }),
    })
  const traces = () =>
    partOf(getPushTargets({ page: 1, limit: 100 }), ({ data = [] }) => data.map(({ id }) => id))
  return doOnce('push target', { traces, send: () => editUserMessageTwo({ id: '', ...fieldsOf(own) }) })
}

export const sendingDraft = (id: Id) => sending(nameOf(id))
