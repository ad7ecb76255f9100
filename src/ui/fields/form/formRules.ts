import type { AskedField } from '@/api/records'
import { type PictureEntry, storedPaths, unsentPictures } from '@/ui/pictures/usePictureUploads'
import { isBindablePhone, readPhone } from '../accountRules'

/** One item of a form that the back end has put together. */
export interface FormItem extends AskedField {
  /** What members are told who leave the item out. When missing, they may. */
  required?: string
  /** Takes out of a typed text what the item doesn't accept, where its kind doesn't say it. */
  clean?: (text: string) => string
  /** The first year to choose from; 1900 when missing. */
  firstYear?: number
  /** The last year to choose from; this year when missing. */
  lastYear?: number
  /** The answer that the form begins with; for a picture its stored path. */
  start?: string
}

/** For ticked options their names, as `toggled` joins them. */
type FormAnswer = string | PictureEntry[]
export type FormAnswers = Record<string, FormAnswer>

export const optionsOf = ({ setting }: FormItem) =>
  (setting ?? '')
    .split('\n')
    .map(option => option.trim())
    .filter(Boolean)

/** Whether an option is ticked. Its own name may contain the sign that stands between the names. */
export const isTicked = (answer: string, option: string) => `|${answer}|`.includes(`|${option}|`)

export const toggled = (options: string[], answer: string, option: string) =>
  options.filter(other => isTicked(answer, other) !== (other === option)).join('|')

/** Leaves of a typed text a number with up to two decimals. */
export function readDecimal(text: string) {
  const [whole = '', ...rest] = text
    .replace(/[^\d.]/g, '')
    .replace(/^\.+/, '')
    .split('.')
  return (rest.length ? `${whole}.${rest.join('').slice(0, 2)}` : whole).slice(0, 11)
}

interface Typing {
  inputmode?: 'tel' | 'numeric' | 'decimal' | 'email'
  /** Takes out of a typed text what the field doesn't accept. */
  clean?: (text: string) => string
}
const typings: Record<string, Typing> = {
  email: { inputmode: 'email' },
  mobile: { inputmode: 'tel', clean: readPhone },
  number: { inputmode: 'numeric', clean: text => text.replace(/\D/g, '').slice(0, 11) },
  floatnumber: { inputmode: 'decimal', clean: readDecimal },
}
export const typingOf = ({ form_type, clean }: FormItem): Typing => ({ clean, ...typings[form_type] })

export const sentAnswer = (answer: FormAnswer = '') =>
  typeof answer === 'string' ? answer : (storedPaths(answer).at(-1) ?? '')

/** The first item that keeps the form from being sent, and what is wrong with it. */
export function formProblem(items: FormItem[], answers: FormAnswers) {
  for (const { field, form_type } of items) {
    const answer = answers[field]
    if (form_type === 'mobile' && answer && !isBindablePhone(sentAnswer(answer)))
      return { field, text: '手机号码输入不正确' }
    if (typeof answer !== 'object') continue
    const text = unsentPictures(answer)
    if (text) return { field, text }
  }
  for (const { field, required } of items)
    if (required && !sentAnswer(answers[field])) return { field, text: required }
}
