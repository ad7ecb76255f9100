import { hideLoading, showLoading } from '@/kit/dialogs'

/** Calls that take a while: their one indicator stays until the last of them has ended. */
let waitingCalls = 0

/** For a call that the member waits for: they see when it takes a while. */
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
