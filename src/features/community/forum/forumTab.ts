import { ref } from 'vue'
import { forumPostList } from '@/api/posts'
import type { ForumTab } from '@/api/forums'
import { isFilm } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { risesWhenPinned, sharedPosts } from '@/features/community/post'
import { toast } from '@/kit/dialogs'
import { usePagedList } from '@/ui/lists/usePagedList'

interface Home {
  fid: Id
  /** The posts above all others. */
  pinned: () => Promise<PostRecord[]>
  /** Asks anew for the parts of the page above the lists. */
  renew: () => void
}

const row = 10
const hasPicture = (post: PostRecord) => isFilm(post) || Boolean(post.image?.length)

const typeOf = ({ type }: ForumTab) => type || 'class'
/** Some tabs have no id: their type tells them apart. */
export const keyOfTab = (tab: ForumTab) => `${typeOf(tab)}-${tab.id}`

/** The posts of one of a forum's tabs, in the order that the member wants. */
export function openForumTab(tab: ForumTab, { fid, pinned, renew }: Home) {
  const type = typeOf(tab)
  const inColumns = Number(tab.information_flow_show) === 2
  const order = ref('')

  const list = usePagedList<PostRecord>({
    async load(page) {
      const [reply, above] = await Promise.all([
        forumPostList({ fid, type, tid: tab.id || 0, page, row, order: order.value }),
        page === 1 && type === 'all' ? pinned() : [],
      ])
      if (!isOk(reply)) return reply
      const { list, count } = reply.data
      const posts = sharedPosts([...above, ...list])
      return {
        items: inColumns ? posts.filter(hasPicture) : posts,
        end: list.length < row || page * row >= Number(count),
      }
    },
  })

  if (type === 'all') risesWhenPinned(list, 'detail_top')

  async function restart(wanted: string) {
    const before = order.value
    order.value = wanted
    const came = await list.refresh()
    if (!came) order.value = before
    return came
  }

  const isSorting = ref(false)
  return {
    ...tab,
    key: keyOfTab(tab),
    inColumns,
    order,
    hasOrder: type !== 'hot',
    isSorting,
    async sort(wanted: string) {
      isSorting.value = true
      if (!(await restart(wanted))) toast(list.reason.value)
      isSorting.value = false
    },
    list: {
      ...list,
      refresh() {
        renew()
        return restart(type === 'hot' ? '' : 'create_time')
      },
    },
    /** Videos open in the immersive viewer, which goes on through the tab. */
    immersive:
      Number(tab.video_show_pattern) === 2
        ? {
            // The site sends 0 for no limit.
            query: {
              fId: fid,
              type,
              tid: tab.id,
              immersionShowTime: Number(tab.immersion_show_time) || undefined,
            },
            list,
            limit: () => tab.immersion_show_time,
          }
        : undefined,
  }
}

export type ForumTabPosts = ReturnType<typeof openForumTab>
