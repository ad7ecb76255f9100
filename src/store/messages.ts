import { computed, type Ref, shallowRef } from 'vue'
import { messageIndex } from '@/api/notices'
import type { MessageIndexRecord, NoticeCounter, UserInfo } from '@/api/records'
import { isOk, isOn, isSameId } from '@/api/reply'
import { getItem, setItem } from '@/kit/storage'
import { useInit } from './init'
import { latestOf, noticeKinds, unreadOf } from './noticeKinds'

const refreshPause = 30_000
const storageKey = 'messageIndex'

/** The welcome message doesn't count. */
export const countUnread = (told: Partial<MessageIndexRecord>) =>
  noticeKinds.reduce((sum, { marksTab, counter }) => sum + (marksTab ? unreadOf(told, counter) : 0), 0)

/** What was told last stays in sight when nothing has followed it. */
function withTexts(fresh: MessageIndexRecord, before: Partial<MessageIndexRecord>): MessageIndexRecord {
  const kept = noticeKinds.filter(
    ({ latest, counter }) => latest !== counter && !latestOf(fresh, latest).text,
  )
  return { ...fresh, ...Object.fromEntries(kept.map(({ latest }) => [latest, before[latest]])) }
}

/** What is new for the member. The messages tab carries a red dot while there is anything. */
export function useMessages(userInfo: Ref<Partial<UserInfo>>) {
  const messages = shallowRef<Partial<MessageIndexRecord>>(getItem(storageKey) || {})
  let refreshedAt = 0
  /** An answer that is on its way doesn't know of them yet. */
  const readMeanwhile = new Set<NoticeCounter>()

  /** The site greets new members where they can answer. */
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
