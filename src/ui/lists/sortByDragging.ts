import Sortable from 'sortablejs'
import type { Ref } from 'vue'

/**
 * Items are put into another order with a finger that has rested on one of them. The list draws one element for each,
 * in their order. Those that `movable` doesn't select stay where they are.
 */
export function sortByDragging<Item>(list: HTMLElement, movable: string, items: Ref<Item[]>) {
  let nodes: ChildNode[] = []
  let cells: Element[] = []
  Sortable.create(list, {
    draggable: movable,
    animation: 150,
    // A page that is swiped still scrolls.
    delay: 200,
    delayOnTouchOnly: true,
    // No finger rests quite still.
    touchStartThreshold: 5,
    // The browser's own dragging gets stuck after a swipe.
    forceFallback: true,
    onChoose() {
      nodes = [...list.childNodes]
      cells = [...list.children]
    },
    onChange() {
      const fixed = cells.filter(cell => !cell.matches(movable))
      for (const cell of fixed) cell.remove()
      for (const cell of fixed) list.insertBefore(cell, list.children[cells.indexOf(cell)] ?? null)
    },
    onEnd({ originalEvent }: Sortable.SortableEvent & { originalEvent?: Event }) {
      // The library waits for a click to swallow, which follows a mouse only: else it would be the next tap.
      if (originalEvent instanceof PointerEvent && originalEvent.pointerType === 'touch')
        list.dispatchEvent(new Event('click'))
      const order = [...list.children].map(cell => cells.indexOf(cell))
      // The list's own template draws the new order: it must find its elements as it left them.
      list.replaceChildren(...nodes)
      if (order.some((before, now) => before !== now))
        items.value = order.flatMap(place => items.value.slice(place, place + 1))
    },
  })
}
