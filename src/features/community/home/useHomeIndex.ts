import { computed, inject, type InjectionKey, provide, ref, shallowRef, watch } from 'vue'
import { channelIds, type ChannelRecord, type HomeIndex, pageIndex } from '@/api/channels'
import { type Id, isLost, isOk, isOn } from '@/api/reply'
import { on } from '@/store/events'
import { onPageShow } from '@/kit/page'
import { watchMember } from '@/api/session'
import { hasLaunched, launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { lastStart } from './lastSeen'

/** The channel with which most sites open. At the very first start it loads before the site has answered. */
const recommendChannel: ChannelRecord = { id: channelIds.recommend, title: '推荐' }

// Kept outside of the page, which a login builds anew: the member finds the channel that they left.
const index = shallowRef<HomeIndex>()
const chosen = ref<Id>()

let underWay: Promise<void> | undefined
const askIndex = () => (underWay ??= load().finally(() => (underWay = undefined)))

async function load(): Promise<void> {
  const isSame = watchMember()
  const reply = await pageIndex()
  if (!isSame()) return load()
  // An answer without a list of channels is ignored.
  if (isOk(reply) && Array.isArray(reply.data.channel_list)) return void (index.value = reply.data)
  pageIndex.forget()
  // A site may be closed to guests: asks again once it is known who is logged in.
  if (!isLost(reply) && !hasLaunched.value) void launched.then(askIndex)
}

/** Shows the member's new order of channels on the home tab at once, before it is saved. */
export function showChannels(channels: ChannelRecord[]) {
  const before = (index.value ??= lastStart()?.index)
  if (!before) return
  const known = new Map(before.channel_list.map(channel => [Number(channel.id), channel]))
  index.value = { ...before, channel_list: channels.map(channel => known.get(Number(channel.id)) ?? channel) }
}

/** What the site puts on its home tab, and which of its channels is shown. */
function createHomeIndex() {
  // Until the site answers, the index of the last start is shown.
  index.value ??= lastStart()?.index
  void askIndex()

  function refreshIndex() {
    pageIndex.forget()
    return askIndex()
  }
  // Members may have channels of their own.
  watch(() => String(useStore().userInfo.uid), refreshIndex)
  onPageShow(() => index.value?.channel_list.length || void askIndex())

  const channels = computed(() => index.value?.channel_list ?? [recommendChannel])
  const opening = computed(
    () => channels.value.find(({ is_index }) => isOn(is_index)) ?? channels.value[0] ?? recommendChannel,
  )
  const shown = computed(() => channels.value.find(({ id }) => id === chosen.value) ?? opening.value)

  return {
    index,
    /** Waits for the index, for what can't be drawn without it. Asks again when it didn't come. */
    known: async () => index.value ?? askIndex(),
    refreshIndex,
    channels,
    /** The channel that the site opens with. */
    opening,
    shown,
    show: (id: Id) => void (chosen.value = id),
  }
}

const homeKey: InjectionKey<ReturnType<typeof createHomeIndex>> = Symbol('home')

export function provideHomeIndex() {
  const home = createHomeIndex()
  provide(homeKey, home)
  // Waits for an answer that is on its way: it may still have the old channels.
  on('channelsChanged', async () => (await underWay, home.refreshIndex()))
  return home
}

export function useHomeIndex() {
  const home = inject(homeKey)
  if (!home) throw new Error('Only parts of the home tab can do this')
  return home
}
