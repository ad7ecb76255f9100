import { computed, reactive, shallowReactive, shallowRef, watch } from 'vue'
import { closeOnBack, topPage } from './navigation'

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
  toast: undefined as { text: string } | undefined,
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
export function toast(text: string, { duration = readingTime(text), holds = 0 } = {}) {
  if (!text || Date.now() < heldUntil) return
  heldUntil = Date.now() + holds
  dialogs.toast = { text }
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

const underWay = shallowReactive(new Set<{ title: string; mask: boolean; page?: string }>())
/** The app's one loading indicator. */
export const loading = computed(() => [...underWay].filter(({ page }) => page === topPage.value?.id).at(-1))

/**
 * Shows the loading indicator until something is done, on this page only: whoever leaves the page is free to go on. With
 * a `mask`, nothing else can be tapped but the way back.
 */
export async function showLoading<Result>(
  task: Promise<Result>,
  title = '加载中',
  { mask = false } = {},
): Promise<Result> {
  const shown = { title, mask, page: topPage.value?.id }
  underWay.add(shown)
  return task.finally(() => underWay.delete(shown))
}

let turn = 0

function show(asked: Omit<OpenQuestion, 'answer' | 'turn'>): Promise<boolean | string> {
  question.value?.answer(false)
  const page = topPage.value
  const release = page && closeOnBack(page, () => question.value?.answer(false))
  return new Promise(resolve => {
    const stop = watch(
      // Another page may come by itself, such as the login page when a login has expired.
      () => (page && page !== topPage.value) || asked.until?.(),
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
