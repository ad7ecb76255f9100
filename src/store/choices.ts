import { ref, shallowRef } from 'vue'
import { type Id, isSameId } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { back, pageStack, redirect, topPage } from '@/kit/navigation'
import { phoneItem } from '@/kit/storage'

/** A condition of a certification that the member has gone off to fulfil. */
interface CertificationStep {
  id: Id
  name: string
}
const wantedStep = phoneItem<CertificationStep>('authParams')
const day = 86_400

/** What one page has chosen or found out for another. */
export function useChoices() {
  /** School and company that the member has just chosen. The card's editor sends them, and then calls `taken`. */
  const schoolAdd = shallowRef<{ list: { name?: string; schoolUser?: boolean }; taken?: () => void }>()
  const unitAdd = shallowRef<{ list: { name?: string; credit_no?: string }; taken?: () => void }>()

  return {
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

    /** Notes what the member goes off to do, for a day: weeks later nobody remembers it. */
    setAuthCenterParams: (step: CertificationStep) => wantedStep.set(step, day),

    /**
     * Call it when a member has done something that a certification may ask for: "rztj1" gave a picture, "rztj2" a
     * number, "rztj7" an address, "rztj3" followed somebody, "rztj5" commented, "rztj6" published. If they came from
     * a certification to do it, this leads them back there and gives true; not once they have left the page where
     * they did it, `from`.
     */
    async returnToCertification(condition: string, from = topPage.value) {
      const step = wantedStep.get()
      if (!step || step.name !== condition || from !== topPage.value) return false
      wantedStep.remove()
      const route = 'packageC/renzheng/detail'
      const stack = pageStack.value
      const below = stack.findIndex(page => page.route === route && isSameId(page.query.id, step.id))
      if (below >= 0) await back(stack.length - 1 - below)
      else await redirect(toAddress(`/${route}`, { id: step.id }))
      return true
    },
  }
}
