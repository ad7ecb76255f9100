import { onBeforeUnmount, ref, watchEffect } from 'vue'
import { type Id, infoOf } from '@/api/reply'
import { follow } from '@/api/user'
import { ask, toast } from '@/kit/dialogs'
import { emit, on } from '@/kit/events'
import { useStore } from '@/store/root'
import { tryChange } from '@/ui/tryChange'

/**
 * Following somebody, or no longer. It shows at once wherever they are shown: the event `followed` tells, and
 * takes it back when the back end refuses. Lists that draw only a part of their members listen to it themselves.
 */
export function useFollow(
  member: () => { uid: Id; is_follow?: unknown },
  /** With `confirm` the member is asked before they give somebody up. */
  { confirm = false } = {},
) {
  const store = useStore()
  const followed = ref(false)
  watchEffect(() => (followed.value = Boolean(Number(member().is_follow ?? 0))))
  onBeforeUnmount(
    on('followed', news => {
      if (String(news.uid) === String(member().uid)) followed.value = news.on
    }),
  )

  return {
    followed,
    /** Resolves with true when the back end has agreed. */
    async toggle() {
      const { uid } = member()
      if (!(await store.checkLogin())) return false
      if (confirm && followed.value && !(await ask({ content: '确定不再关注？' }))) return false
      let now = followed.value
      const reply = await tryChange(() => emit('followed', { uid, on: (now = !now) }), follow({ uid }))
      if (reply) toast(infoOf(reply))
      return Boolean(reply)
    },
  }
}
