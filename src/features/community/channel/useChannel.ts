import { ref, shallowRef } from 'vue'
import { allChannelList, type ChannelRecord, getChannelDataList } from '@/api/channels'
import type { PostRecord } from '@/api/records'
import { type Id, isOk, isOn, isSameId, lostReply } from '@/api/reply'
import { linkToPage } from '@/api/settings'
import { sharedPosts } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { usePage } from '@/kit/page'
import type { SharePlace } from '@/kit/shell'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { usePagedList } from '@/ui/lists/usePagedList'
import { copyAndTell, shareWithApp } from '@/ui/sheets/shareWithApp'

export function useChannel(id: Id) {
  const { bar, route, query } = usePage()
  const store = useStore()
  const { config } = useInit()
  const channel = shallowRef<ChannelRecord>()
  const isMissing = ref(false)
  // The list of channels puts the title into the address, so it shows at once.
  bar.title = query.title ?? ''

  async function askChannel() {
    if (channel.value) return true
    const reply = await allChannelList()
    if (!isOk(reply)) return false
    channel.value = Object.values(reply.data).find(channel => isSameId(channel.id, id))
    isMissing.value = !channel.value
    if (channel.value) bar.title = channel.value.title
    return !isMissing.value
  }

  const list = usePagedList<PostRecord>({
    async load(page) {
      const [isKnown, reply] = await Promise.all([
        askChannel(),
        getChannelDataList({ channel_id: id, page, is_detail: 1 }),
      ])
      if (!isOk(reply)) return reply
      if (!isKnown) return lostReply
      return { items: sharedPosts(reply.data.thread_list), end: !isOn(reply.data.has_more) }
    },
  })

  const copy = () => copyAndTell(linkToPage(toAddress(`/${route}`, { id })), '复制成功')

  return {
    channel,
    isMissing,
    list,
    copy,
    async share(place: SharePlace) {
      if (!store.hasLogin) return copy()
      const { title = '' } = channel.value ?? {}
      await shareWithApp(place, {
        title,
        desc: title,
        imgUrl: config.share_picture,
        link: linkToPage(toAddress(`/${route}`, { id, code: store.shareCode })),
      })
    },
  }
}
