import { ref } from 'vue'
import { type Id, isOk, isOn, reasonOf } from '@/api/reply'
import { channelConfig, recommendedChannels, setMyChannelTwo } from '@/api/channels'
import { ask, toast } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { push, switchTab } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { homePage } from '@/store/wayfinding'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'

/** Channels that somebody new may want on their home tab; all of them are chosen at first. */
export function useChannelGuide() {
  const store = useStore()
  const init = useInit()
  const goOn = useGoingOn()
  const channels = ref<{ id: Id; title: string }[]>([])
  /** The chosen channels, in the order in which the home tab will have them. */
  const chosen = ref<Id[]>([])

  function toggleAll() {
    chosen.value = chosen.value.length ? [] : channels.value.map(({ id }) => id)
  }

  let settings: { recommend_at?: unknown } | undefined
  async function askSettings() {
    const reply = await channelConfig()
    if (isOk(reply)) settings = reply.data
  }

  async function load() {
    void askSettings()
    const reply = await recommendedChannels()
    if (isOk(reply)) {
      const isFirst = !channels.value.length
      channels.value = reply.data
      if (isFirst) toggleAll()
    }
    return reply
  }

  /** New members may be shown people to follow next. */
  const lead = (otherwise: () => Promise<unknown>) =>
    isOn((settings ?? init.config).recommend_at) ? push('/user/login-reg/recommend-user-guide') : otherwise()

  return {
    channels,
    chosen,
    toggleAll,
    load,
    skip: singly(() => lead(store.jumpLoginRedirectUrl)),
    enter: singly(async () => {
      if (!chosen.value.length) {
        const content = '添加推荐频道，可以获得更好的社区体验哦'
        const goesWithout = await ask({ content, cancelText: '继续选择', confirmText: '选好了' })
        return goesWithout && lead(() => switchTab(homePage))
      }
      const reply = await withSpinner(setMyChannelTwo({ channel_ids: chosen.value.join() }))
      if (!isOk(reply)) return toast(reasonOf(reply))
      emit('channelsChanged')
      goOn(() => lead(store.jumpLoginRedirectUrl))
    }),
  }
}
