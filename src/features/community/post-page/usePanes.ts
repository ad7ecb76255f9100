import { computed, ref, useTemplateRef, watch } from 'vue'
import { keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { keepPlace } from '@/kit/keptPlace'
import { scrollToTop } from '@/kit/scrollPlace'

/** The post and, beside it, the comments alone: two panes in a row, each with a scroll of its own. */
export function usePanes() {
  const page = usePage()
  const start = Number(page.query.comment) ? 1 : 0
  const shown = ref<number>(start)
  watch(shown, now => keepInQuery(page, 'comment', String(now)))
  const panes = [useTemplateRef<HTMLElement>('postPane'), useTemplateRef<HTMLElement>('commentPane')] as const
  keepPlace(page.id, () => panes[0].value)
  keepPlace(`${page.id} comments`, () => panes[1].value)
  /** The second pane has been in sight, so it is drawn. */
  const hasTurned = ref(start === 1)
  const scrollTops = ref([0, 0])

  return {
    shown,
    panes,
    hasTurned,
    /** How far the post has been scrolled. */
    scrolledBy: computed(() => scrollTops.value[0] ?? 0),
    isFarDown: computed(() => Number(scrollTops.value[shown.value]) > 500),
    scrolled: (place: 0 | 1) => (scrollTops.value[place] = panes[place].value?.scrollTop ?? 0),
    /** Scrolls to a place, and follows it when comments and pictures arrive, until the reader touches the page. */
    toPlace(place: HTMLElement) {
      const pane = panes[0].value
      if (!pane) return
      const follow = new ResizeObserver(() => {
        if (shown.value) stop()
        else place.scrollIntoView({ behavior: 'smooth' })
      })
      for (const part of pane.children) follow.observe(part)
      const stop = () => follow.disconnect()
      for (const touch of ['touchstart', 'wheel'])
        pane.addEventListener(touch, stop, { once: true, passive: true })
      setTimeout(stop, 5000)
    },
    goTop() {
      const pane = panes[shown.value ? 1 : 0].value
      if (pane) scrollToTop(pane)
    },
  }
}
