import { ref, shallowRef } from 'vue'
import type { Id } from '@/api/reply'
import { getItem, removeItem, setItem } from '@/kit/storage'

/** A condition of a certification that the member has gone off to fulfil. */
interface CertificationStep {
  id: Id
  name: string
}

/** What a page leaves for the page that it opens or goes back to. */
export function useHandOver() {
  /** School and company that the member has just chosen for their card; its editor sends them. */
  const schoolAdd = shallowRef<{ list: { name?: string; schoolUser?: boolean } }>()
  const unitAdd = shallowRef<{ list: { name?: string; credit_no?: string } }>()
  const delWindowScope = ref<Record<number, { thread: boolean; comment: boolean }>>({})

  return {
    /** Name and logo of the forum that is being opened. */
    forumCache: shallowRef<{ fid: Id; fname: string; flogo: string }>(),
    /** The video that plays; another one stops when it starts. */
    videoUniqueStr: ref(''),
    /** A link has opened a post: no advert comes before it. */
    isJumpPost: ref(false),
    /** Tab of the rankings. */
    rank: ref<{ currentTabIndex: { title_id: Id } }>({ currentTabIndex: { title_id: '' } }),

    schoolAdd,
    unitAdd,
    forgetChoices() {
      schoolAdd.value = unitAdd.value = undefined
    },

    /** By kind (1 post, 2 short post, 3 video): whether the time in which authors may delete something is limited. */
    delWindowScope,
    setDelWindowScope({ tType, thread, comment }: { tType?: number; thread?: unknown; comment?: unknown }) {
      delWindowScope.value[tType || 1] = { thread: thread === false, comment: comment === false }
    },

    getAuthParam: (): Partial<CertificationStep> => getItem<CertificationStep>('authParams') || {},
    setAuthCenterParams: (step: CertificationStep) => setItem('authParams', step),
    clearAuthCenterParams: () => removeItem('authParams'),
  }
}
