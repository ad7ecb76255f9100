import { computed, ref, useTemplateRef } from 'vue'
import { useSidePages } from '@/ui/useSidePages'

/** The post and, beside it, the comments alone: two panes in a row, each with a scroll of its own. */
export function usePanes(start: 0 | 1) {
  const shown = ref<number>(start)
  const row = useTemplateRef<HTMLElement>('row')
  const panes = [useTemplateRef<HTMLElement>('postPane'), useTemplateRef<HTMLElement>('commentPane')] as const
  const side = useSidePages(
    row,
    () => shown.value,
    place => (shown.value = place),
  )
  /** The comments alone are drawn when they come into sight. */
  const hasTurned = ref(start === 1)
  const scrollTops = ref([0, 0])

  return {
    shown,
    panes,
    hasTurned,
    /** How far the post has been scrolled. */
    scrolledBy: computed(() => scrollTops.value[0] ?? 0),
    isFarDown: computed(() => Number(scrollTops.value[shown.value]) > 500),
    touched: side.touched,
    turned() {
      side.scrolled()
      hasTurned.value = true
    },
    scrolled: (place: 0 | 1) => (scrollTops.value[place] = panes[place].value?.scrollTop ?? 0),
    goTop: () => panes[shown.value ? 1 : 0].value?.scrollTo({ top: 0, behavior: 'smooth' }),
  }
}
