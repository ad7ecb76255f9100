/*
 * Holds the chosen channels and forums as four separate lists, each with its own toggle. Nothing
 * ties an id to its title, so a choice takes two calls.
 */
import { type Ref, ref } from 'vue'
import type { Id } from '@/api/reply'

const toggle =
  <Value>(list: Ref<Value[]>) =>
  (value: Value) => {
    // A shorter list means that the value was chosen: 5 turns [3, 5] into [3], while 8 turns it
    // into [3, 5, 8]. The comparison is strict, so 5 and '5' differ.
    const others = list.value.filter(chosen => chosen !== value)
    list.value = others.length < list.value.length ? others : [...others, value]
  }

/** Channels and forums that a push target is told about, while it is edited. */
export function usePushTargets() {
  const messageChooseChannelId = ref<Id[]>([])
  const messageChooseChannelTitle = ref<string[]>([])
  const messageChooseForumId = ref<Id[]>([])
  const messageChooseForumTitle = ref<string[]>([])

  return {
    messageChooseChannelId,
    messageChooseChannelTitle,
    messageChooseForumId,
    messageChooseForumTitle,
    updateChooseChannelId: toggle(messageChooseChannelId),
    updateChooseChannelTitle: toggle(messageChooseChannelTitle),
    updateChooseForumlId: toggle(messageChooseForumId),
    updateChooseForumTitle: toggle(messageChooseForumTitle),
    clearMessageChoose() {
      messageChooseChannelId.value = []
      messageChooseChannelTitle.value = []
      messageChooseForumId.value = []
      messageChooseForumTitle.value = []
    },
  }
}
