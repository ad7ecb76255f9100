import Sortable from 'sortablejs'
import type { Ref } from 'vue'

/**
 * Lets members drag items into another order, once a finger has rested on one. The list has to draw one element for
 * each item, in their order. Items that `movable` doesn't select stay where they are.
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
      // The library swallows the click after a drag. Only a mouse makes one: after a finger it would be the next tap.
      if (originalEvent instanceof PointerEvent && originalEvent.pointerType === 'touch')
        list.dispatchEvent(new Event('click'))
      // The list's own template draws the new order: it must find its elements as it left them. Some may have gone or
      // come during the drag.
      const drawn = [...new Set([...nodes, ...list.childNodes])].filter(node => node.parentNode === list)
      const places = drawn.filter(node => node instanceof Element)
      const order = [...list.children].map(cell => places.indexOf(cell))
      list.replaceChildren(...drawn)
      if (order.some((before, now) => before !== now))
        items.value = order.flatMap(place => items.value.slice(place, place + 1))
    },
  })
}
