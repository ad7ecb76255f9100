import Sortable from 'sortablejs'
import type { Ref } from 'vue'
import type { PictureEntry } from './usePictureUploads'

/** Pictures in a list are put into another order with a finger that has rested on one of them. */
export function sortByDragging(list: HTMLElement, entries: Ref<PictureEntry[]>) {
  Sortable.create(list, {
    draggable: '.picture',
    animation: 150,
    // A page that is swiped still scrolls.
    delay: 200,
    delayOnTouchOnly: true,
    onEnd({ item, oldDraggableIndex: from = 0, newDraggableIndex: to = 0 }) {
      if (from === to) return
      // The list's own template draws the new order: it must find its elements as it left them.
      item.remove()
      list.insertBefore(
        item,
        list.querySelectorAll('.picture')[from] ?? list.querySelector('.picture ~ li:not(.picture)'),
      )
      const sorted = [...entries.value]
      sorted.splice(to, 0, ...sorted.splice(from, 1))
      entries.value = sorted
    },
  })
}
