import { ref } from 'vue'
import { messageIndex } from '@/api/commessage'
import type { MessageIndexRecord } from '@/api/records'
import { isOk } from '@/api/reply'
import { watchMember } from './member'

const refreshPause = 30_000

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

/** The messages tab carries a red dot while there are any. */
export function useMessages() {
  const messageCount = ref(0)
  let refreshedAt = 0

  return {
    messageCount,

    async getMessage({ force = false } = {}) {
      if (!force && Date.now() - refreshedAt < refreshPause) return
      refreshedAt = Date.now()
      const isSame = watchMember()
      const reply = await messageIndex()
      if (isOk(reply) && isSame()) messageCount.value = countUnread(reply.data)
    },

    forgetMessages() {
      messageCount.value = 0
      refreshedAt = 0
    },
  }
}
