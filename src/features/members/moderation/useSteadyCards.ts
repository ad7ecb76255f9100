import { nextTick, type Ref, watch } from 'vue'
import type { Id } from '@/api/reply'
import { tapTime } from '@/kit/doubleTap'
import { afterPaint } from '@/kit/life'
import { usePageContext } from '@/kit/page'

/** In ms: for this long after a change, a tap may still be meant for the card that was there before. */
const rest = 400

/** For cards whose taps can't be undone: no card moves under a finger that meant another one. */
export function useSteadyCards<Item>(
  items: Ref<Item[]>,
  keyOf: (item: Item) => Id,
  cards: Ref<HTMLElement | null>,
) {
  const { scroller } = usePageContext()
  let restsUntil = 0
  watch(items, (now, before) => {
    const isLonger = before.every((item, index) => now[index] && keyOf(now[index]) === keyOf(item))
    if (isLonger) return
    restsUntil = Infinity
    afterPaint(() => (restsUntil = performance.now() + rest))
  })

  return {
    /** Call it right before cards come or go: those that the member sees stay in place. */
    hold() {
      const box = scroller.value
      if (!box || !cards.value) return
      const place = (card: Element) => card.getBoundingClientRect()
      const edge = place(box).top
      const seen = [...cards.value.children].filter(card => place(card).bottom > edge)
      const top = seen[0] && place(seen[0]).top
      const putBack = () => {
        const first = seen.find(card => card.isConnected)
        if (!first || top === undefined) return
        box.scrollTop += place(first).top - top
        // The card that the member was reading is gone: the next one shows from its top.
        if (first !== seen[0] && place(first).top < edge) first.scrollIntoView()
      }
      queueMicrotask(() => void nextTick(putBack))
    },
    /** Ignores taps that come too soon after a change. */
    ignoreHasty(tap: Event) {
      if (tapTime() > restsUntil) return
      tap.stopPropagation()
      tap.preventDefault()
    },
  }
}
