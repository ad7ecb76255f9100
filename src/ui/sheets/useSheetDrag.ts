import type { Ref } from 'vue'
import { usePull } from '@/kit/usePull'

/** A finger pulls a bottom sheet down and lets it drop. What can still scroll up inside it scrolls first. */
export function useSheetDrag(sheet: Ref<HTMLElement | null>, allowed: () => boolean, drop: () => void) {
  function scrolledInside(element: EventTarget | null): boolean {
    if (!(element instanceof Element)) return false
    return element.scrollTop > 0 || (element !== sheet.value && scrolledInside(element.parentElement))
  }

  return usePull(
    ({ target }) => allowed() && !scrolledInside(target),
    (distance, speed) => {
      const height = sheet.value?.offsetHeight ?? 0
      if (distance > height / 3 || (distance > 30 && speed > 0.5)) drop()
    },
  )
}
