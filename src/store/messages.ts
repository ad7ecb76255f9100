import { computed, type Ref, shallowRef } from 'vue'
import {
  latestOf,
  messageIndex,
  type MessageIndexRecord,
  type NoticeKind,
  noticeKinds,
  unreadOf,
} from '@/api/notices'
import type { UserInfo } from '@/api/records'
import { isOk, isOn, isSameId } from '@/api/reply'
import { phoneItem } from '@/kit/storage'
import { useInit } from './init'

const refreshPause = 30_000
const kept = phoneItem<MessageIndexRecord>('messageIndex')
const kinds = Object.keys(noticeKinds) as NoticeKind[]

/** How many notices are unread, without the welcome message and mentions. */
export const countUnread = (told: MessageIndexRecord) =>
  kinds.reduce((sum, kind) => sum + (kind === 'at_message' ? 0 : unreadOf(told, kind)), 0)

/** The fresh counters. Kinds of notice that come without a text keep the one that they had before. */
function withTexts(fresh: MessageIndexRecord, before: MessageIndexRecord): MessageIndexRecord {
  const silent = kinds
    .filter(kind => noticeKinds[kind] !== kind && !latestOf(fresh, kind).text)
    .map(kind => noticeKinds[kind])
  return { ...fresh, ...Object.fromEntries(silent.map(field => [field, before[field]])) }
}

/** What is new for the member. The messages tab carries a red dot while there is anything. */
export function useMessages(userInfo: Ref<Partial<UserInfo>>) {
  const messages = shallowRef<MessageIndexRecord>(kept.get() ?? {})
  let refreshedAt = 0
  /** Kinds that were read after the last call went out: its answer doesn't know of that. */
  const readMeanwhile = new Set<NoticeKind>()

  /** The site's message to a new member, shown only where they can answer it. */
  const welcome = computed(() => {
    const { message_register: message } = messages.value
    if (!message || Array.isArray(message) || !isOn(useInit().config.im_open)) return undefined
    const { user, title, send_time } = message
    return user && !isSameId(user.uid, userInfo.value.uid) ? { user, title, send_time } : undefined
  })

  function showAsRead(kind: NoticeKind) {
    readMeanwhile.add(kind)
    const told = messages.value[kind]
    const read = typeof told === 'object' ? { ...told, is_read: 0 } : 0
    messages.value = { ...messages.value, [kind]: read }
  }

  return {
    messages,
    welcome,
    messageCount: computed(() => countUnread(messages.value) + (welcome.value ? 1 : 0)),

    async getMessage({ force = false } = {}) {
      if (!force && Date.now() - refreshedAt < refreshPause) return
      refreshedAt = Date.now()
      readMeanwhile.clear()
      const reply = await messageIndex()
      if (!isOk(reply)) return
      messages.value = withTexts(reply.data, messages.value)
      readMeanwhile.forEach(showAsRead)
      kept.set(messages.value)
    },

    /** The member reads all of a kind: its dot goes out at once. */
    showAsRead,

    forgetMessages() {
      messages.value = {}
      refreshedAt = 0
    },
  }
}
