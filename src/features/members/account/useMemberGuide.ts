import { ref } from 'vue'
import { isOld } from '@/api/asked'
import type { UserSummary } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { beRecommend } from '@/api/members'
import { ask, toast } from '@/kit/dialogs'
import { usePage } from '@/kit/page'
import { useStore } from '@/store/root'
import { tryFollow } from '@/ui/members/useFollow'
import { singly } from '@/ui/singly'

/** Members whom somebody new may want to follow; all of them are chosen at first. */
export function useMemberGuide() {
  const store = useStore()
  const uid = usePage().query.id
  const members = ref<UserSummary[]>([])
  const chosen = ref<Id[]>([])
  const selectAll = ref(false)

  async function load() {
    const reply = await beRecommend({ uid })
    if (isOk(reply)) {
      const isFirst = !members.value.length
      members.value = reply.data
      if (!reply.data.length) toast('没有推荐用户')
      if (isFirst) toggleAll()
    }
    return reply
  }

  function toggleAll() {
    selectAll.value = !selectAll.value
    chosen.value = selectAll.value ? members.value.map(({ uid }) => uid) : []
  }

  return {
    members,
    chosen,
    selectAll,
    toggleAll,
    load,
    skip: singly(store.jumpLoginRedirectUrl),
    /** Follows the chosen members and goes on, without waiting for the answers. */
    enter: singly(async () => {
      const content = '关注用户，可以获得更好的社区体验哦'
      if (!chosen.value.length && !(await ask({ content, cancelText: '继续选择', confirmText: '进入社区' })))
        return
      const strangers = members.value.filter(
        ({ uid, is_follow }) => !Number(is_follow ?? 0) && chosen.value.includes(uid),
      )
      const followed = Promise.all(strangers.map(one => tryFollow(one.uid, { isOld: () => isOld(one) })))
      // The number of members whom they follow changes, too.
      void followed.then(() => store.updateUserInfo({ force: true }))
      await store.jumpLoginRedirectUrl()
    }),
  }
}
