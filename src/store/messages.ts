import { computed, type Ref, shallowRef } from 'vue'
import { messageIndex } from '@/api/notices'
import type { MessageIndexRecord, NoticeCounter, UserInfo } from '@/api/records'
import { isOk, isOn, isSameId } from '@/api/reply'
import { getItem, setItem } from '@/kit/storage'
import { useInit } from './init'
import { latestFields, latestOf, noticeCounters, unreadOf } from './noticeKinds'

const refreshPause = 30_000
const storageKey = 'messageIndex'

/** How many notices are unread, without the welcome message and mentions. */
export const countUnread = (told: Partial<MessageIndexRecord>) =>
  noticeCounters.reduce((sum, counter) => sum + (counter === 'at_message' ? 0 : unreadOf(told, counter)), 0)

/** The fresh counters. Kinds of notice that come without a text keep the one that they had before. */
function withTexts(fresh: MessageIndexRecord, before: Partial<MessageIndexRecord>): MessageIndexRecord {
  const kept = noticeCounters
    .filter(counter => latestFields[counter] !== counter && !latestOf(fresh, counter).text)
    .map(counter => latestFields[counter])
  return { ...fresh, ...Object.fromEntries(kept.map(field => [field, before[field]])) }
}

/** What is new for the member. The messages tab carries a red dot while there is anything. */
export function useMessages(userInfo: Ref<Partial<UserInfo>>) {
  const messages = shallowRef<Partial<MessageIndexRecord>>(getItem(storageKey) || {})
  let refreshedAt = 0
  /** Kinds that were read after the last call went out: its answer doesn't know of that. */
  const readMeanwhile = new Set<NoticeCounter>()

  /** The site's message to a new member, shown only where they can answer it. */
  const welcome = computed(() => {
    const { message_register: message } = messages.value
    if (!message || Array.isArray(message) || !isOn(useInit().config.im_open)) return undefined
    const { user, title, send_time } = message
    return user && !isSameId(user.uid, userInfo.value.uid) ? { user, title, send_time } : undefined
  })

  function showAsRead(kind: NoticeCounter) {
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
      setItem(storageKey, messages.value)
    },

    /** The member reads all of a kind: its dot goes out at once. */
    showAsRead,

    forgetMessages() {
      messages.value = {}
      refreshedAt = 0
    },
  }
}
