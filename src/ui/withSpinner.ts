import { hideLoading, showLoading } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'

/** How many slow calls are under way. They share one indicator, which stays until the last of them has ended. */
let waitingCalls = 0

/** Waits for a call, and shows members an indicator when it takes a while; not to those who have left the page. */
export async function withSpinner<Answer>(call: Promise<Answer>): Promise<Answer> {
  const page = topPage.value
  let isSlow = false
  const timer = setTimeout(() => {
    if (topPage.value !== page) return
    isSlow = true
    waitingCalls += 1
    showLoading('请稍候')
  }, 600)
  try {
    return await call
  } finally {
    clearTimeout(timer)
    if (isSlow && !--waitingCalls) hideLoading()
  }
}
