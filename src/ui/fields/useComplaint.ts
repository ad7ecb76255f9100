import { nextTick, ref } from 'vue'
import { toast } from '@/kit/dialogs'

/** Says what is wrong with a form, and marks where: `<TextField :wrong="wrong === 'code'">`. */
export function useComplaint<Field extends string>() {
  const wrong = ref<Field>()

  async function complain(field: Field, text = '') {
    toast(text)
    // The same field may be wrong again.
    wrong.value = undefined
    await nextTick()
    wrong.value = field
  }

  return { wrong, complain }
}
