import { nextTick, type Ref, watch } from 'vue'
import type { Id } from '@/api/reply'
import { tapTime } from '@/kit/doubleTap'
import { afterPaint } from '@/kit/life'
import { usePageContext } from '@/kit/page'

/** As long as a finger that is on its way can't be stopped. */
const rest = 400

/** For cards on which a tap can't be taken back: none of them slides under the finger that meant another one. */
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
    /** Called right before cards come or go: those that the member sees stay where they are. */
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
        // The next one is read from its beginning.
        if (first !== seen[0] && place(first).top < edge) first.scrollIntoView()
      }
      queueMicrotask(() => void nextTick(putBack))
    },
    /** For the taps on their way to the cards. */
    ignoreHasty(tap: Event) {
      if (tapTime() > restsUntil) return
      tap.stopPropagation()
      tap.preventDefault()
    },
  }
}
