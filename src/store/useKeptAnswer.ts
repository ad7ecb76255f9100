import { shallowReactive } from 'vue'
import { storageCache } from '@/api/cache'
import { isOk, type Reply } from '@/api/reply'
import { watchMember } from '@/store/member'

/**
 * What a call tells. It stands there as the phone last saw it, until `renew` brings it anew; `lifetime` in seconds
 * says for how long it may.
 */
export function useKeptAnswer<Data>(
  key: string,
  load: () => Promise<Reply<Data>>,
  lifetime: () => number = () => 0,
) {
  const kept: Data | undefined = storageCache.get<Data>(key) || undefined
  let asked = 0
  let answered = 0
  const answer = shallowReactive({
    data: kept,
    /** The last call has brought nothing. */
    failed: false,

    /** Answers that are still on their way don't know of this change. */
    change(data: Data) {
      answered = ++asked
      keep(data)
    },

    /** False when nothing came. */
    async renew() {
      const isSame = watchMember()
      const turn = ++asked
      if (!answer.data) answer.failed = false
      const reply = await load()
      if (turn < answered || !isSame()) return true
      answered = turn
      const data = isOk(reply) && reply.data
      answer.failed = !data
      if (data) keep(data)
      return Boolean(data)
    },
  })

  function keep(data: Data) {
    answer.data = data
    storageCache.put(key, data, lifetime())
  }
  return answer
}

export type KeptAnswer<Data> = ReturnType<typeof useKeptAnswer<Data>>
