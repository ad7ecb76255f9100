import { nextTick, onBeforeUnmount, onMounted, toRaw } from 'vue'
import { usePageContext } from '@/kit/page'
import { useStore } from '@/store/root'
import type { FeedPost } from '@/features/community/post'
import type { PagedList } from '@/ui/lists/usePagedList'

/** How guests have left their lists when they logged in. */
const left = new Map<string, { items: FeedPost[]; pages?: number; top: number }>()

/** A login builds its page anew: the member finds a list where the guest has left it, and soon up to date. */
export function useLeftPlace(name: string, { items, pageOf, renew }: PagedList<FeedPost>) {
  const store = useStore()
  const { scroller } = usePageContext()
  if (!store.hasLogin) {
    // By the end the element is out of reach.
    let box: HTMLElement | undefined
    onMounted(() => (box = scroller.value))
    onBeforeUnmount(() => {
      if (store.hasLogin)
        left.set(name, {
          items: toRaw(items.value),
          pages: pageOf(items.value.at(-1)),
          top: box?.scrollTop ?? 0,
        })
    })
    return
  }
  const seen = left.get(name)
  left.delete(name)
  if (!seen?.items.length) return
  items.value = seen.items
  void renew(() => true, seen.pages)
  onMounted(async () => {
    await nextTick()
    scroller.value?.scrollTo(0, seen.top)
  })
}
