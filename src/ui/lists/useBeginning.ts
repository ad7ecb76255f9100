import { getCurrentInstance, inject, nextTick, onBeforeUnmount, onMounted, watch } from 'vue'
import { usePageContext } from '@/kit/page'
import { stayingHeight } from './useSharedTop'

/** What lists have just been taken out of. */
const left = new Set<HTMLElement>()

/** A list that takes the place of another one begins at its top, however far that one was read. */
export function useBeginning(list: () => unknown) {
  const { scroller } = usePageContext()
  const staying = inject(stayingHeight, undefined)
  const component = getCurrentInstance()

  function toTop() {
    const first: unknown = component?.proxy?.$el
    const element = first instanceof Text ? first.nextElementSibling : first
    const box = scroller.value
    if (!box || !(element instanceof Element)) return
    const place = element.getBoundingClientRect().top - box.getBoundingClientRect().top + box.scrollTop
    // What stands above it on the first screen is its header.
    const top = staying ? place - staying.value : place < box.clientHeight ? 0 : place
    if (box.scrollTop > top) box.scrollTop = top
  }

  watch(list, toTop, { flush: 'post' })
  onMounted(() => scroller.value && left.has(scroller.value) && toTop())
  onBeforeUnmount(() => {
    const box = scroller.value
    if (!box) return
    left.add(box)
    void nextTick(() => left.delete(box))
  })
}
