import { type PictureEntry, storedPaths, unsentPictures } from '@/ui/pictures/usePictureUploads'
import { isBindablePhone, readPhone } from '../accountRules'

/** One thing that a form of the back end's making asks for. */
export interface FormItem {
  field: string
  name: string
  /** Those that the app doesn't know are typed as a text. */
  form_type: string
  /** What a member is told who leaves it out; without it they may. */
  required?: string
  input_tips?: string
  /** What there is to choose from, one a line. */
  setting?: string
  /** Leaves of a typed text what the item takes, where its type doesn't say it. */
  clean?: (text: string) => string
  /** Of the days to choose from; 1900 when left out. */
  firstYear?: number
  /** This one when left out. */
  lastYear?: number
  /** What it begins with; of a picture the stored path. */
  start?: string
}

/** Of ticked options the names, joined as `toggled` does it. */
type FormAnswer = string | PictureEntry[]
export type FormAnswers = Record<string, FormAnswer>

export const optionsOf = ({ setting }: FormItem) =>
  (setting ?? '')
    .split('\n')
    .map(option => option.trim())
    .filter(Boolean)

/** An option's own name may hold the sign that stands between them. */
export const isTicked = (answer: string, option: string) => `|${answer}|`.includes(`|${option}|`)

export const toggled = (options: string[], answer: string, option: string) =>
  options.filter(other => isTicked(answer, other) !== (other === option)).join('|')

/** Two decimals. */
export function readDecimal(text: string) {
  const [whole = '', ...rest] = text
    .replace(/[^\d.]/g, '')
    .replace(/^\.+/, '')
    .split('.')
  return (rest.length ? `${whole}.${rest.join('').slice(0, 2)}` : whole).slice(0, 11)
}

interface Typing {
  inputmode?: 'tel' | 'numeric' | 'decimal' | 'email'
  /** Leaves of a typed text what the field takes. */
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

/** The first thing for which the form can't be sent yet. */
export function problemOf(items: FormItem[], answers: FormAnswers) {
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
