import { computed, nextTick, onMounted, type Ref, watch } from 'vue'
import { toast } from '@/kit/dialogs'
import { onPageShow } from '@/kit/page'
import { useInit } from '@/store/init'
import { mostWithNames } from '@/ui/texts/emoji'
import { useEmojiPanel } from './useEmojiPanel'
import { withoutLast } from './withoutLast'

/** The field of a comment: the member writes at once, with the keyboard or the emoji panel. */
export function useWritingField(field: Ref<HTMLTextAreaElement | null>, text: Ref<string>) {
  const init = useInit()
  const limit = computed(() => Number(init.config.thread_post_count) || 140)
  const most = computed(() => mostWithNames(text.value, limit.value))

  const focus = () => field.value?.focus()
  onMounted(focus)
  // The member is back from a page above, such as the one to pick members.
  onPageShow(() => nextTick(focus))

  const panel = useEmojiPanel(field)
  watch(panel.isEmojiOpen, open => open || focus())

  return {
    ...panel,
    most,

    typed() {
      text.value = field.value?.value ?? ''
      if (text.value.length >= most.value) toast(`评论最多输入${limit.value}字`)
    },

    addEmoji(name: string) {
      text.value += name
      panel.isEmojiOpen.value = false
    },

    delEmoji: () => void (text.value = withoutLast(text.value)),
  }
}
