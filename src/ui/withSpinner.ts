import { hideLoading, showLoading } from '@/kit/dialogs'

/** How many slow calls are under way. They share one indicator, which stays until the last of them has ended. */
let waitingCalls = 0

/** Waits for a call, and shows members an indicator when it takes a while. */
export async function withSpinner<Answer>(call: Promise<Answer>): Promise<Answer> {
  let isSlow = false
  const timer = setTimeout(() => {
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
