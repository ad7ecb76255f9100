import { getCurrentInstance, inject, nextTick, onBeforeUnmount, onMounted, type Ref, watch } from 'vue'
import { usePageContext } from '@/kit/page'
import { stayingHeight } from './useSharedTop'

/** The scrolled elements from which a list has just been taken out. */
const left = new Set<HTMLElement>()

/** Lets a list that shows something else begin at its top, however far it, or the one in its place, was scrolled. */
export function useBeginning(list: () => { begun: Ref<number> }) {
  const { scroller } = usePageContext()
  const staying = inject(stayingHeight, undefined)
  const component = getCurrentInstance()

  function toTop() {
    const first: unknown = component?.proxy?.$el
    const element = first instanceof Text ? first.nextElementSibling : first
    const box = scroller.value
    if (!box || !(element instanceof Element)) return
    const place = element.getBoundingClientRect().top - box.getBoundingClientRect().top + box.scrollTop
    // Whatever stands above the list on the first screen is its header, and stays in sight.
    const top = staying ? place - staying.value : place < box.clientHeight ? 0 : place
    if (box.scrollTop > top) box.scrollTop = top
  }

  watch([list, () => list().begun.value], toTop, { flush: 'post' })
  onMounted(() => scroller.value && left.has(scroller.value) && toTop())
  onBeforeUnmount(() => {
    const box = scroller.value
    if (!box) return
    left.add(box)
    void nextTick(() => left.delete(box))
  })
}
