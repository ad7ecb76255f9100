import { computed, nextTick, onMounted, ref, type Ref, watch } from 'vue'
import { toast } from '@/kit/dialogs'
import { useKeyboard } from '@/kit/keyboard'
import { onPageShow, useBackCloses } from '@/kit/page'
import { useInit } from '@/store/init'
import { withoutLast } from './withoutLast'

/** The field of a text, and the emoji panel that takes its keyboard's place. */
export function useWritingField(field: Ref<HTMLTextAreaElement | null>, text: Ref<string>) {
  const init = useInit()
  const { height: keyboard, expect: expectKeyboard } = useKeyboard()
  const limit = computed(() => Number(init.config.thread_post_count) || 140)

  const focus = () => field.value?.focus()
  onMounted(focus)
  // The member is back from a page above, such as the one to pick members.
  onPageShow(() => nextTick(focus))

  const isEmojiOpen = ref(false)
  /** As high as the keyboard was, so that nothing moves. */
  const panelHeight = ref(0)
  const onBack = useBackCloses(() => (isEmojiOpen.value = false))
  watch(isEmojiOpen, open => {
    if (open) {
      panelHeight.value = keyboard.value
      onBack.opened()
      field.value?.blur()
    } else {
      onBack.closed()
      focus()
    }
  })

  return {
    keyboard,
    limit,
    isEmojiOpen,
    panelHeight,

    focused() {
      isEmojiOpen.value = false
      expectKeyboard()
    },

    typed() {
      text.value = field.value?.value ?? ''
      if (text.value.length >= limit.value) toast(`评论最多输入${limit.value}字`)
    },

    addEmoji(code: string) {
      text.value += code
      isEmojiOpen.value = false
    },

    delEmoji: () => void (text.value = withoutLast(text.value)),
  }
}
