import { computed, onBeforeUnmount, ref, watch } from 'vue'
import { forumPostList } from '@/api/posts'
import { isFilm } from '@/api/recordRules'
import type { Numeric, PostRecord } from '@/api/records'
import { infoOf, isLost, isOk, isOn, isSameId } from '@/api/reply'
import { getChannelDataList, getChannelThreadDetail } from '@/api/channels'
import { sharedPosts, takeViewed, type ViewedList } from '@/features/community/post'
import type { Query } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { keepInQuery } from '@/kit/navigation'
import { onNetworkBack } from '@/kit/life'
import { usePage } from '@/kit/page'
import { on } from '@/store/events'
import { goesOn, hasEnded, usePagedList } from '@/ui/lists/usePagedList'

const row = 10

/** The list that an address names: the posts of a channel or those of a forum's tab. */
function listOf({ channelId, fId, type = '', tid = '0', immersionShowTime }: Query): ViewedList {
  const limit = ref<Numeric | undefined>(immersionShowTime)
  const isChannel = Number(channelId) > 0

  async function ask(page: number) {
    if (isChannel) {
      const reply = await getChannelDataList({ channel_id: Number(channelId), page })
      if (!isOk(reply)) return reply
      limit.value = reply.data.immersion_show_time
      return { posts: reply.data.thread_list, end: !isOn(reply.data.has_more) }
    }
    const reply = await forumPostList({ fid: Number(fId), type, tid, page, row })
    if (!isOk(reply)) return reply
    return { posts: reply.data.list, end: page * row >= Number(reply.data.count) }
  }

  const list = usePagedList<PostRecord>({
    async load(page) {
      // Some links name neither a channel nor a forum.
      if (!isChannel && !Number(fId)) return { items: [], end: true }
      const answer = await ask(page)
      return 'posts' in answer ? { items: sharedPosts(answer.posts), end: answer.end } : answer
    },
  })
  return { query: {}, list, limit: () => limit.value }
}

/** After so many pages without a video the viewer stops asking until the next swipe. */
const mostEmptyPages = 5

/** The videos of the list from which the viewer was opened, in the order in which the member saw them. */
export function useVideoFeed() {
  const page = usePage()
  const { id = '', immersiverPage, isShare } = page.query
  const viewed = takeViewed(page.query)
  const { list, limit } = viewed ?? listOf(page.query)
  const { items, status, loadMore, pageOf } = list

  const videos = ref<PostRecord[]>([])
  on('dropped', record => (videos.value = videos.value.filter(video => video !== record)))
  const index = ref(0)
  const current = computed(() => videos.value[index.value])
  const found = () => items.value.filter(isFilm)
  const placeIn = (posts: PostRecord[]) => posts.findIndex(post => isSameId(post.id, id))

  const isOpen = ref(false)
  const unreachable = ref(false)
  /** Why the video can't be shown. It stays on the screen when the list has no other one. */
  const refusal = ref('')

  /** Shows the video that the address names as soon as it comes, and then its neighbours in the list. */
  async function open() {
    unreachable.value = false
    const pages = isOn(isShare) ? 1 : Number(immersiverPage) || 1
    const asked = getChannelThreadDetail({ id })
    const shown = asked.then(reply => {
      if (isOk(reply) && isFilm(reply.data)) videos.value = sharedPosts([reply.data])
      return reply
    })
    for (let page = 0; page < pages && goesOn(status.value); page++) await loadMore()
    const reply = await shown

    const place = placeIn(found())
    const [own = found()[place]] = videos.value
    const before = isOn(isShare) ? [] : found().slice(0, Math.max(0, place))
    if (own) videos.value = [...before, own]
    index.value = before.length
    if (!own && !isLost(reply)) {
      refusal.value = (!isOk(reply) && infoOf(reply)) || '该帖子已被删除'
      toast(refusal.value, { duration: 2000 })
    }
    // When the answer for the video got lost, no other one takes its place.
    unreachable.value = !own && (isLost(reply) || (!found().length && status.value === 'failed'))
    isOpen.value = !unreachable.value
  }

  if (viewed) {
    videos.value = found()
    index.value = Math.max(0, placeIn(videos.value))
    isOpen.value = true
  } else void open()

  let emptyPages = 0
  /** Adds new videos at the end. The others keep their places, even when the list renews itself. */
  watch([isOpen, items], () => {
    if (!isOpen.value) return
    const known = new Set(videos.value.map(({ id }) => id))
    const fresh = found().filter(({ id }) => !known.has(id))
    videos.value.push(...fresh)
    if (fresh.length) emptyPages = 0
  })
  function askForMore() {
    const left = videos.value.length - index.value
    // A member who has swiped past the last video waits for the next one, so that is always asked for.
    if (!isOpen.value || left > 3 || (emptyPages >= mostEmptyPages && left > 0)) return
    emptyPages++
    void loadMore()
  }
  watch([isOpen, status], () => status.value === 'more' && askForMore(), { immediate: true })
  watch(index, () => {
    emptyPages = 0
    askForMore()
  })
  const goOn = () => (isOpen.value ? askForMore() : unreachable.value && open())
  onBeforeUnmount(onNetworkBack(goOn))

  /** What to show below the last video, until the list has ended. */
  const following = computed(() => {
    if (unreachable.value || (isOpen.value && status.value === 'failed')) return 'failed'
    const isAwaited = isOpen.value ? !hasEnded(status.value) : !videos.value.length
    return isAwaited ? 'loading' : undefined
  })

  // Keeps the video in the address, so that a login or a reload comes back to it.
  watch(
    current,
    post => {
      if (!post) return
      page.bar.title = post.title ?? ''
      keepInQuery(page, 'id', String(post.id))
      const place = pageOf(post)
      if (place) keepInQuery(page, 'immersiverPage', String(place))
    },
    { immediate: true },
  )

  return { videos, index, current, following, refusal, goOn, limit }
}
