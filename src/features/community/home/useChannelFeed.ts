/*
 * Loads the posts of one channel page by page and keeps the drawing hints that come with them. A
 * first page comes from the phone's copy while there is one, otherwise from the site, and top
 * posts go above it in the recommend channel. Before any load, the list is filled with what was
 * last seen of this channel. What it shows is in turn handed to the memory of the last visit and
 * of the next start. It must be set up beneath the provider of the home index.
 */
import { computed, ref, shallowRef, toRaw } from 'vue'
import { isOld } from '@/api/asked'
import { getIndexTop } from '@/api/posts'
import { type ChannelFeedPage, channelIds, type ChannelRecord, getChannelDataList } from '@/api/channels'
import { isFilm } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { isOk, isOn, okReply } from '@/api/reply'
import { risesWhenPinned, sharedPosts } from '@/features/community/post'
import { phoneItem } from '@/kit/storage'
import { type PagedList, usePagedList } from '@/ui/lists/usePagedList'
import { wantsRecommendations } from './recommendations'
import { lastSeen, rememberLeft, rememberStart } from './lastSeen'
import { useHomeIndex } from './useHomeIndex'

/** How the site wants a channel drawn. */
export type ChannelLook = Pick<
  ChannelFeedPage,
  'information_flow_show' | 'video_show_pattern' | 'video_animated_cover' | 'immersion_show_time'
>

/** In seconds. */
const copyLifetime = 600

const isInColumns = ({ information_flow_show }: ChannelLook) => Number(information_flow_show) === 2

/** Posts in two columns need a picture whose height is known. */
const hasCover = (post: PostRecord) =>
  isFilm(post) || Boolean(Number(post.image?.[0]?.width) && Number(post.image?.[0]?.height))

/** Posts of the recommend channel, or of one that the site has made. */
export function useChannelFeed(channel: () => ChannelRecord) {
  const { index, known, opening } = useHomeIndex()
  // Read once, so one call serves one channel for good; the flags are read through `channel()` at
  // each load, as the index may bring newer ones.
  const { id } = channel()
  const copy = phoneItem<ChannelFeedPage>(`channelData${id}`)
  const look = shallowRef<ChannelLook>({})

  async function ask(page: number) {
    const stored = page === 1 && copy.get()
    if (stored) return okReply(stored)
    const reply = await getChannelDataList({ channel_id: id, page, is_refresh: 0 })
    // Only a successful first page is kept, so a failure is never served again from the phone.
    if (isOk(reply) && page === 1) copy.set(reply.data, copyLifetime)
    return reply
  }

  const hasTop = Number(id) === channelIds.recommend
  /** The posts on top of the recommend channel. The index tells them, too: a refresh, or an old index, asks anew. */
  let askedTop: Promise<PostRecord[] | undefined> | undefined
  function askTop() {
    if (!hasTop) return
    askedTop = getIndexTop().then(reply => (isOk(reply) ? reply.data.index_top : undefined))
  }
  // A failed request falls back to the index's posts, but an empty answer counts: `??` passes over
  // undefined only.
  const topPosts = async () => (hasTop && ((await askedTop) ?? index.value?.index_top)) || []

  const feed: PagedList<PostRecord> = usePagedList<PostRecord>({
    async load(page) {
      if (page === 1 && !askedTop && index.value && isOld(index.value)) askTop()
      // Both run side by side, yet the index must be there before the top posts and the channel's
      // flags are read below.
      const [answer] = await Promise.all([ask(page), known()])
      if (!isOk(answer)) return answer
      const { thread_list, rand_thread_list, has_more, ...rest } = answer.data
      look.value = rest
      const { recommend_open, recommend_first_open } = channel()
      const opensAtRandom = page === 1 && isOn(recommend_open) && isOn(recommend_first_open)
      const posts = sharedPosts(opensAtRandom ? rand_thread_list : thread_list)
      const above = page === 1 ? sharedPosts(await topPosts()) : []
      const items = [...above, ...posts]
      // The end is told by `has_more`, not by the number of items: in two columns the filter may
      // leave a page empty.
      return { items: isInColumns(rest) ? items.filter(hasCover) : items, end: !isOn(has_more) }
    },
  })
  const { items, failed } = feed
  if (hasTop) risesWhenPinned(feed, 'index_top')

  // Read before a load can store a new copy; later the answer would be different.
  const isOutdated = !copy.get()
  const seen = lastSeen(id)
  if (seen) {
    items.value = seen.posts
    look.value = seen.look
  }
  const pages = () => feed.pageOf(items.value.at(-1)) ?? seen?.pages
  const top = ref(seen?.top ?? 0)
  const read = () => ({
    channel: id,
    look: look.value,
    posts: toRaw(items.value),
    pages: pages(),
    top: top.value,
  })
  rememberLeft(read)
  // Only the opening channel is written for the next start, cut to ten posts, one page and no
  // scrolling.
  if (opening.value.id === id)
    rememberStart(
      () =>
        index.value && { ...read(), index: index.value, posts: items.value.slice(0, 10), pages: 1, top: 0 },
    )

  /** Puts posts that the site picks at random on top of the others. */
  async function insertRecommended() {
    const reply = await getChannelDataList({ channel_id: id, is_refresh: 1 })
    failed.value = !isOk(reply)
    if (!isOk(reply)) return false
    // Picks already in the list are dropped: with 5 and 6 shown, picks 6 and 9 add only 9.
    const shown = new Set(items.value.map(post => post.id))
    const picked = sharedPosts(reply.data.rand_thread_list).filter(post => !shown.has(post.id))
    if (isInColumns(look.value)) items.value = [...picked.filter(hasCover), ...items.value]
    else {
      // With a top post T, the list T, A, B and the pick P become T, P, A, B.
      const above = hasTop && (await topPosts()).length ? 1 : 0
      items.value = [...items.value.slice(0, above), ...picked, ...items.value.slice(above)]
    }
    return true
  }

  return {
    look,
    isOutdated,
    top,
    inColumns: computed(() => isInColumns(look.value)),
    feed: {
      ...feed,
      async refresh() {
        // Must go first, or the first page would be answered from the copy again.
        copy.remove()
        // A choice never made is undefined and counts as yes; an empty list is loaded in full
        // instead.
        if (items.value.length && isOn(channel().recommend_open) && wantsRecommendations.get() !== false)
          return insertRecommended()
        askTop()
        return feed.refresh()
      },
      renew(isReading?: () => boolean) {
        copy.remove()
        askTop()
        return feed.renew(isReading, pages())
      },
    },
  }
}
