import { reactive, shallowRef, watch } from 'vue'
import { closeOnBack, topPage } from './navigation'

interface Toast {
  text: string
  mask: boolean
}

interface Question {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  showCancel?: boolean
  /** Once this is true, the question closes by itself: that is a no. */
  until?: () => boolean
}

export const dialogs = reactive({
  toast: undefined as Toast | undefined,
  loading: undefined as { title: string; mask: boolean; page?: string } | undefined,
  /** Why the phone asks for a permission just now. */
  reason: undefined as { title: string; text: string } | undefined,
})
interface OpenQuestion extends Question {
  /** Tells it from the one before. */
  turn: number
  /** The answers besides "no", below each other, when there are more than a plain yes. */
  choices?: string[]
  answer: (given: boolean | string) => void
}
export const question = shallowRef<OpenQuestion>()

let heldUntil = 0

/** Long texts, such as the reason of a refusal, want to be read to their end. */
const readingTime = (text: string) => Math.max(1500, text.length * 80)

/** Shows a short text over the page. A later one takes its place, but not within the first `holds` ms. */
export function toast(text: string, { duration = readingTime(text), mask = false, holds = 0 } = {}) {
  if (!text || Date.now() < heldUntil) return
  heldUntil = Date.now() + holds
  dialogs.toast = { text, mask }
  const shown = dialogs.toast
  const end = () => {
    if (dialogs.toast === shown) dialogs.toast = undefined
  }
  // Its time begins when it is seen: a busy phone draws it late, and a question covers it.
  const begin = () =>
    requestAnimationFrame(() => {
      if (question.value) watch(question, begin, { once: true })
      else setTimeout(end, duration)
    })
  begin()
}

/** Shows the app's one loading indicator, on this page only: whoever leaves the page is free to go on. */
export function showLoading(title = '加载中', { mask = false } = {}) {
  dialogs.loading = { title, mask, page: topPage.value?.id }
}

export const hideLoading = () => void (dialogs.loading = undefined)

let turn = 0

function show(asked: Omit<OpenQuestion, 'answer' | 'turn'>): Promise<boolean | string> {
  question.value?.answer(false)
  const page = topPage.value
  const release = page && closeOnBack(page, () => question.value?.answer(false))
  return new Promise(resolve => {
    const stop = watch(
      () => asked.until?.(),
      isOver => isOver && question.value?.answer(false),
    )
    question.value = {
      ...asked,
      turn: ++turn,
      answer(given) {
        stop()
        release?.()
        question.value = undefined
        resolve(given)
      },
    }
  })
}

/**
 * Asks the member a question; true when they confirm. "Back" and a tap beside it are a no. Its text is never read as
 * HTML.
 */
export const ask = async (asked: Question) => (await show(asked)) === true

/** Lets the member choose one of several answers; nothing when they cancel. */
export async function choose<Choice extends string>(choices: Choice[], asked: Question) {
  const given = await show({ ...asked, choices })
  return choices.find(choice => choice === given)
}
