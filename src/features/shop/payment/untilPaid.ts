import { askIfPaid } from './readOrder'
import { pageStack, topPage } from '@/kit/navigation'

const pause = 2000

/**
 * The back end hears of a payment from the payment app's own service, and that may take its time: asks until it knows.
 * False when it doesn't in time, nothing when the page that asks is gone by then.
 */
export async function untilPaid(
  ask: () => Promise<boolean>,
  patience = 30_000,
): Promise<boolean | undefined> {
  const page = topPage.value
  const end = Date.now() + patience
  while (true) {
    const paid = await ask()
    if (!page || !pageStack.value.includes(page)) return
    if (paid || Date.now() > end) return paid
    await new Promise(resolve => setTimeout(resolve, pause))
  }
}

/** For a page that shows what was bought. */
export const untilOrderPaid = (order: Parameters<typeof askIfPaid>[0]) =>
  untilPaid(async () => !!(await askIfPaid(order)))
