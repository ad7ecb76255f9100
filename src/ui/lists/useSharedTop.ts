import {
  computed,
  type InjectionKey,
  nextTick,
  onBeforeUnmount,
  onMounted,
  ref,
  type Ref,
  shallowReactive,
  watch,
} from 'vue'
import type { Id } from '@/api/reply'
import { scrollToTop } from '@/kit/scrollPlace'

/**
 * How much of the top always stays over a list, in px. Not a CSS property of the pane: each change would make the
 * browser style the whole list anew.
 */
export const stayingHeight: InjectionKey<Ref<number>> = Symbol('stayingHeight')

interface Pane {
  scroller: HTMLElement
  /** The room that it keeps for the shared top. */
  top: HTMLElement
}

interface Parts {
  top: Ref<HTMLElement | null>
  /** The parts of the top, and over it, that are never scrolled away. */
  staying: Ref<HTMLElement | null>[]
}

/**
 * Several panes, each with a scroll of its own, share what stands at their top. It lies in the shown one, so that a
 * finger scrolls it like the rest; on the way to another pane it lies over both.
 */
export function useSharedTop(shown: () => Id | undefined, { top, staying }: Parts) {
  const panes = shallowReactive(new Map<Id, Pane>())
  const shownPane = computed(() => panes.get(shown() ?? ''))
  const moving = ref(false)
  /** The element where the top lies now; none while it is on its way to another pane. */
  const home = computed(() => (moving.value ? undefined : shownPane.value?.top))

  /** The height of the top in px, how much of that can be scrolled away, and how much is. */
  const room = ref(0)
  const hidden = ref(0)
  const offset = ref(0)
  const isFarDown = ref(false)
  function follow() {
    const pane = shownPane.value
    if (!pane) return
    const { scrollTop } = pane.scroller
    offset.value = Math.min(Math.max(0, scrollTop), hidden.value)
    isFarDown.value = scrollTop > 1000
  }
  const observer = new ResizeObserver(() => {
    const height = (part: Ref<HTMLElement | null>) => part.value?.getBoundingClientRect().height ?? 0
    room.value = height(top)
    const kept = staying.reduce((sum, part) => sum + height(part), 0)
    hidden.value = Math.max(0, room.value - kept)
    follow()
  })
  onMounted(() => [top, ...staying].forEach(({ value }) => value && observer.observe(value)))
  onBeforeUnmount(() => observer.disconnect())

  /** Lets the other lists begin right below the tabs. Lists that were scrolled further stay where they are. */
  function alignAllBut(pane: Id | undefined) {
    // The browser moves a list to the next whole pixel, which may lie a little further.
    for (const [id, { scroller }] of panes)
      if (id !== pane && scroller.scrollTop < hidden.value + 1) scroller.scrollTop = offset.value
  }
  watch([shown, moving], (_, [before]) => {
    alignAllBut(before)
    follow()
  })

  /** A part that moves in the document forgets how far it was scrolled, and that it had the focus. */
  let isNew = true
  watch(home, async () => {
    const focused = top.value?.querySelector<HTMLElement>(':focus')
    // At first nothing is scrolled yet, and asking would cost a layout of the whole page.
    const all = isNew ? [] : (top.value?.querySelectorAll('*') ?? [])
    isNew = false
    const parts = [...all].filter(({ scrollLeft }) => scrollLeft)
    const places = parts.map(({ scrollLeft }) => scrollLeft)
    await nextTick()
    parts.forEach((part, index) => (part.scrollLeft = places[index] ?? 0))
    focused?.focus({ preventScroll: true })
  })

  return {
    home,
    moving,
    room,
    hidden,
    offset,
    follow,
    add(id: Id, pane: Pane) {
      panes.set(id, pane)
      if (offset.value) pane.scroller.scrollTop = offset.value
    },
    isFarDown,
    toTop: () => shownPane.value && scrollToTop(shownPane.value.scroller),
    /** Scrolls the header away: the shown list has the whole page. */
    async leaveHeader() {
      // The list may have been chosen a moment ago.
      await nextTick()
      const pane = shownPane.value
      if (pane) pane.scroller.scrollTop = Math.max(pane.scroller.scrollTop, hidden.value)
    },
    /** Brings the beginning of the shown list to the tabs. */
    toStart() {
      const pane = shownPane.value
      if (pane) pane.scroller.scrollTop = Math.min(pane.scroller.scrollTop, hidden.value)
    },
  }
}
