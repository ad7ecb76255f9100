import { showLoading } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { topPage } from '@/kit/navigation'

/** In ms: a task's next call follows the last one that soon. Until then the indicator stays, so that it doesn't blink. */
const pause = 100
let shownUntil = 0

/** Waits for a call, and shows members an indicator when it takes a while; not to those who have left the page. */
export async function withSpinner<Answer>(call: Promise<Answer>): Promise<Answer> {
  const page = topPage.value
  async function isOver() {
    await call.catch(() => {})
    shownUntil = performance.now() + pause
    await wait(pause)
  }
  const show = () => topPage.value === page && showLoading(isOver(), '请稍候')
  const timer = setTimeout(show, performance.now() < shownUntil ? 0 : 600)
  return call.finally(() => clearTimeout(timer))
}
