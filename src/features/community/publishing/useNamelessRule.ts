import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { forumIndex, forumSendClass } from '@/api/forums'
import { isQuestionnaire } from '@/api/recordRules'
import { isLost, isOk, isOn, okReply, type Reply } from '@/api/reply'
import { useInit } from '@/store/init'
import { askUntil } from '@/ui/askUntil'
import { takesNamelessPosts } from './pickers/forumChoice'
import type { Writing } from './writing'

/**
 * Whether a post can go without a name where it is to stand. Some sites leave it to their forums and classes: these are
 * asked themselves, by whichever way the member has come to them.
 */
export function useNamelessRule(writing: Pick<Writing, 'kind' | 'forum'>) {
  const site = useInit()
  /** Questionnaires can be anonymous in every forum. */
  const asks = () =>
    !isQuestionnaire(writing) && isOn(site.config.nameless_open) && isOn(site.config.only_nameless_send)
  const place = () => `${writing.forum.fid}/${writing.forum.tid}`
  /** What the forum has answered, and for which of its classes. */
  const told = shallowRef<{ place: string; takes: boolean }>()

  async function ask(): Promise<Reply> {
    const { fid, tid } = writing.forum
    const asked = place()
    if (!fid || !asks()) return okReply({})
    const [index, classes] = await Promise.all([forumIndex({ fid }), forumSendClass({ forum_id: fid })])
    if (!isOk(index)) return index
    if (isLost(classes)) return classes
    const list = isOk(classes) ? classes.data.list : []
    const takes = takesNamelessPosts(index.data.forum.is_anonymous, list, tid)
    if (asked === place()) told.value = { place: asked, takes }
    return okReply({})
  }
  let isOpen = true
  onScopeDispose(() => (isOpen = false))
  const isMissing = () => isOpen && told.value?.place !== place()
  const insist = () => void askUntil(async () => !isLost(await ask()), isMissing)
  watch(() => [place(), asks()].join(), insist, { immediate: true })

  return {
    /** Nothing until it is known. */
    takesNameless: computed(() => {
      const { nameless_open } = site.config
      if (!asks()) return isQuestionnaire(writing) ? Number(nameless_open) !== 0 : isOn(nameless_open)
      if (!writing.forum.fid) return false
      return told.value?.place === place() ? told.value.takes : undefined
    }),
    /** Asks anew. */
    askForum: ask,
  }
}
