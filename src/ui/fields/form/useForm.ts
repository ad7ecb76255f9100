import { watch } from 'vue'
import { useComplaint } from '../useComplaint'
import { pictureOf } from '@/ui/pictures/usePictureUploads'
import { type FormAnswers, type FormItem, problemOf, sentAnswer } from './formRules'

/** A form that the back end has put together: `<FormFields :form />` draws it, and fills in `answers` in place. */
export function useForm(items: FormItem[], answers: FormAnswers) {
  const { wrong, complain } = useComplaint<string>()
  for (const { field, form_type, start = '' } of items)
    answers[field] ??= form_type !== 'file' ? start : start ? [pictureOf(start)] : []
  // The member is putting right what was wrong.
  watch(answers, () => (wrong.value = undefined), { deep: true })

  return {
    items,
    answers,
    wrong,

    /** What is sent, by field. While something is missing or wrong, the member is led there instead. */
    read() {
      const problem = problemOf(items, answers)
      if (!problem) return Object.fromEntries(items.map(({ field }) => [field, sentAnswer(answers[field])]))
      void complain(problem.field, problem.text)
      return undefined
    },
  }
}
