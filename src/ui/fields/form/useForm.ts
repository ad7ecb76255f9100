import { watch } from 'vue'
import { useComplaint } from '../useComplaint'
import { heldUntilRestart } from '@/store/keptWriting'
import { pictureOf } from '@/ui/pictures/usePictureUploads'
import { type FormAnswers, type FormItem, formProblem, sentAnswer } from './formRules'

/** The answer that a form begins with. */
const firstAnswer = ({ form_type, start = '' }: FormItem) =>
  form_type !== 'file' ? start : start ? [pictureOf(start)] : []

/**
 * A form that the back end has put together: `<FormFields :form />` draws it, and fills in `answers` in place. They hold
 * names and papers, which the phone mustn't keep. Call `dropWriting` with the name once they were taken.
 */
export function useForm(name: string, items: FormItem[]) {
  const answers = heldUntilRestart(name, (): FormAnswers =>
    Object.fromEntries(items.map(item => [item.field, firstAnswer(item)])),
  )
  const { wrong, complain } = useComplaint<string>()
  // The member is putting right what was wrong.
  watch(answers, () => (wrong.value = undefined), { deep: true })

  return {
    items,
    answers,
    wrong,

    /** What is sent, by field. While something is missing or wrong, the member is led there instead. */
    read() {
      const problem = formProblem(items, answers)
      if (!problem) return Object.fromEntries(items.map(({ field }) => [field, sentAnswer(answers[field])]))
      void complain(problem.field, problem.text)
      return undefined
    },
  }
}
