import { showLoading } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'

/** Waits for a call, and shows members an indicator when it takes a while; not to those who have left the page. */
export async function withSpinner<Answer>(call: Promise<Answer>): Promise<Answer> {
  const page = topPage.value
  const timer = setTimeout(() => topPage.value === page && showLoading(call, '请稍候').catch(() => {}), 600)
  return call.finally(() => clearTimeout(timer))
}
