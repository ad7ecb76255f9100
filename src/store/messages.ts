import { computed, type Ref, shallowRef } from 'vue'
import { messageIndex } from '@/api/notices'
import type { MessageIndexRecord, UserInfo } from '@/api/records'
import { isOk, isOn, isSameId } from '@/api/reply'
import { getItem, setItem } from '@/kit/storage'
import { useInit } from './init'
import { ownReply } from './member'

const refreshPause = 30_000
const storageKey = 'messageIndex'

/** Mentions and the welcome message don't count. */
export function countUnread(message: Partial<MessageIndexRecord>) {
  const counts = [
    message.follow_count,
    message.reply_count,
    message.support_count,
    message.im_count,
    message.message?.is_read,
    message.message_new?.is_read,
    message.message_new_send?.is_read,
    message.notice?.is_read,
  ]
  return counts.reduce<number>((sum, count) => sum + (parseInt(String(count)) || 0), 0)
}

/** What was told last stays in sight when nothing has followed it. */
function withTexts(fresh: MessageIndexRecord, before: Partial<MessageIndexRecord>): MessageIndexRecord {
  const latest = (kind: 'reply' | 'support' | 'follow') => (fresh[kind]?.content ? fresh[kind] : before[kind])
  return {
    ...fresh,
    reply: latest('reply'),
    support: latest('support'),
    follow: latest('follow'),
    im_message: fresh.im_message || before.im_message,
  }
}

/** What is new for the member. The messages tab carries a red dot while there is anything. */
export function useMessages(userInfo: Ref<Partial<UserInfo>>) {
  const messages = shallowRef<Partial<MessageIndexRecord>>(getItem<MessageIndexRecord>(storageKey) || {})
  let refreshedAt = 0
  /** An answer that is on its way doesn't know of them yet. */
  const readMeanwhile = new Set<keyof MessageIndexRecord>()

  /** The site greets new members where they can answer. */
  const welcome = computed(() => {
    const { message_register: message } = messages.value
    if (!message || Array.isArray(message) || !isOn(useInit().config.im_open)) return undefined
    const { user, title, send_time } = message
    return user && !isSameId(user.uid, userInfo.value.uid) ? { user, title, send_time } : undefined
  })

  function showAsRead(kind: keyof MessageIndexRecord) {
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
      const reply = await ownReply(messageIndex())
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
