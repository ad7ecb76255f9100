import { nextTick, onBeforeUnmount, onMounted, toRaw } from 'vue'
import { usePageContext } from '@/kit/page'
import { useStore } from '@/store/root'
import type { PostRecord } from '@/api/records'
import type { PagedList } from '@/ui/lists/usePagedList'

/** How guests have left their lists when they logged in. */
const left = new Map<string, { items: PostRecord[]; pages?: number; top: number }>()

/** Shows a list after a login as the guest has left it, and then renews it. The login has built its page anew. */
export function useLeftPlace(name: string, { items, pageOf, renew }: PagedList<PostRecord>) {
  const store = useStore()
  const { scroller } = usePageContext()
  if (!store.hasLogin) {
    // Held here, since `scroller` is empty by the time that the page goes.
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
