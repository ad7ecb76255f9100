import { computed, ref } from 'vue'
import { type Id, isOk, isOn, reasonOf } from '@/api/reply'
import { canRecommendList, doRecommend, type OpenChannel } from '@/api/channels'
import { ask, toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { backOrHome } from '@/store/wayfinding'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'

/** Puts a post into one of the channels that take it from this member. */
export function useRecommendation(post: Id) {
  const channels = ref<OpenChannel[]>([])
  const chosen = ref<Id>()
  const place = computed({
    get: () =>
      Math.max(
        0,
        channels.value.findIndex(({ id }) => id === chosen.value),
      ),
    set: place => void (chosen.value = channels.value[place]?.id),
  })
  const channel = computed(() => channels.value[place.value])

  return {
    channels,
    place,
    channel,
    async load() {
      const reply = await canRecommendList()
      if (isOk(reply)) channels.value = reply.data
      return reply
    },
    recommend: singly(async () => {
      if (!channel.value) return
      const { id, is_admin, post_audit } = channel.value
      const isHere = stayed()
      const reply = await withSpinner(doRecommend({ channel_id: id, thread_id: post }))
      if (!isOk(reply)) return toast(reasonOf(reply))
      const done =
        isOn(post_audit) && !isOn(is_admin)
          ? { title: '提交成功', content: '当前频道开启了审核功能，请耐心等待审核结果' }
          : { content: '推送成功' }
      if (!isHere()) return toast(done.title ?? done.content)
      void ask({ ...done, confirmText: '好的', showCancel: false }).then(backOrHome)
    }),
  }
}
