import { ignoreGone } from '@/api/session'
import { wait, whenShown } from '@/kit/life'

/**
 * Asks again and again, with ever longer pauses, until `ask` gives true or nobody wants to know any more. Of several
 * windows only the one that the member looks at asks.
 */
export async function askUntil(ask: () => Promise<boolean>, isWanted: () => boolean) {
  for (let pause = 2000; isWanted(); pause = Math.min(pause * 1.2, 60_000)) {
    await whenShown()
    if (await ask().catch(ignoreGone)) return
    await wait(pause)
  }
}
