import { nextTick, onBeforeUnmount, onMounted, ref, type Ref, watch } from 'vue'
import { scrollAbove } from '@/kit/scrollPlace'

/** How much of the app's lower end the open writing box covers, in px. What scrolls behind it needs that room. */
export const writingHeight = ref(0)

/** Tells how high the writing box is. */
export function useWritingHeight(box: Ref<HTMLElement | null>) {
  const observer = new ResizeObserver(() => (writingHeight.value = box.value?.offsetHeight ?? 0))
  onMounted(() => box.value && observer.observe(box.value))
  onBeforeUnmount(() => {
    observer.disconnect()
    writingHeight.value = 0
  })
}

/** Keeps the answered text in sight, above the writing box. */
export function useAboveWriting(element: Ref<HTMLElement | null>, isAnswered: () => boolean) {
  watch(
    () => isAnswered() && writingHeight.value,
    async covered => {
      if (!covered) return
      await nextTick()
      if (element.value) scrollAbove(element.value, covered)
    },
  )
}
