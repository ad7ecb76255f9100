import type { Ref } from 'vue'
import { isActivity, isFilm } from '@/api/recordRules'
import type { Numeric, PostRecord } from '@/api/records'
import { type Id, isSameId } from '@/api/reply'
import { type Query, toAddress } from '@/kit/address'
import { readyFilms } from '@/kit/films'
import { push } from '@/kit/navigation'
import { handOver } from '@/store/opened'
import type { ListStatus, PagedList } from '@/ui/lists/usePagedList'

/** A list whose videos open in the immersive viewer. */
export interface ViewedList {
  /** What names the list in the viewer's address. */
  query: Record<string, Id | undefined>
  list: {
    items: Ref<PostRecord[]>
    status: Ref<ListStatus>
    loadMore: () => Promise<void>
    pageOf: PagedList<PostRecord>['pageOf']
  }
  /** A video that lasts longer than so many minutes plays only once. */
  limit: () => Numeric | undefined
}

let viewed: ViewedList | undefined

/** The list from which the viewer was opened. Nothing after a reload, or when the address names another list. */
export function takeViewed(query: Query) {
  const isNamed = ([key, value]: [string, unknown]) => String(value ?? '') === (query[key] ?? '')
  const holdsPost = viewed?.list.items.value.some(({ id }) => isSameId(id, query.id))
  return viewed && holdsPost && Object.entries(viewed.query).every(isNamed) ? viewed : undefined
}

function openViewer(post: PostRecord, list: ViewedList) {
  const { id } = post
  viewed = list
  readyFilms()
  const videos = list.list.items.value.filter(isFilm)
  const immersiverIndex = videos.findIndex(video => video.id === id)
  const viewer = '/packageC/immersive-browse/immersive-browse'
  return push(
    toAddress(viewer, { id, ...list.query, immersiverIndex, immersiverPage: list.list.pageOf(post) }),
  )
}

interface Opening {
  /** Opens at the comments. */
  comment?: boolean
  /** Where the video begins, in seconds. */
  time?: number
  /** The list of the post, when its videos open in the immersive viewer. The viewer goes on through it. */
  immersive?: ViewedList
}

export function openPost(post: PostRecord, { comment, time, immersive }: Opening = {}) {
  if (isFilm(post) && immersive && !comment) return openViewer(post, immersive)
  // Activities have ids of their own.
  const activityId = isActivity(post) ? post.event?.id : undefined
  if (activityId) handOver('activity', post, activityId)
  const which = activityId ? { activityId } : { id: post.id }
  return push(
    toAddress('/packageA/post-page/post-page', { ...which, comment: comment ? 1 : undefined, time }),
  )
}
