import { ref, type Ref, watch } from 'vue'
import { useKeyboard } from '@/kit/keyboard'
import { useBackCloses } from '@/kit/page'

/** The emoji panel below a field: it takes the place of the phone's keyboard. */
export function useEmojiPanel(field: Ref<HTMLTextAreaElement | null>) {
  const { height: keyboard, expect: expectKeyboard } = useKeyboard()
  const isEmojiOpen = ref(false)
  /** As high as the keyboard was, so that nothing moves. */
  const panelHeight = ref(0)
  const onBack = useBackCloses(() => (isEmojiOpen.value = false))
  watch(isEmojiOpen, open => {
    if (!open) return onBack.closed()
    panelHeight.value = keyboard.value
    onBack.opened()
    field.value?.blur()
  })

  return {
    keyboard,
    isEmojiOpen,
    panelHeight,

    focused() {
      isEmojiOpen.value = false
      expectKeyboard()
    },

    /** Keeps the keyboard open when the member taps a button beside the text. */
    keepFocus(event: MouseEvent) {
      if (event.target !== field.value) event.preventDefault()
    },
  }
}
