import { members } from './members'

/**
 * What another app answers, or the phone itself: perhaps late, or never. It can't be awaited by itself: only `answerOf`
 * gives the answer.
 */
export interface Visit<Answer> {
  finally: (nothing: null) => Promise<Answer>
}

export interface Manner {
  /** In ms: how long the answer may take once the member is back. */
  patience?: number
  /** The other app takes the whole screen: whoever sees this one again is back. Otherwise only a touch tells. */
  leavesApp?: boolean
}

/** In ms: until another app covers this one, a touch is only a second tap. */
const opening = 2000

/**
 * Visits another app, and gives its answer; nothing when the member is back without one, or somebody else is there.
 * Whatever the other app says after that changes nothing.
 */
export async function answerOf<Answer>(
  visit: () => Visit<Answer>,
  { patience = 5000, leavesApp = false }: Manner = {},
): Promise<Answer | undefined> {
  const isSame = members.watch()
  const begun = performance.now()
  const over = new AbortController()
  const { signal } = over
  const silence = new Promise<undefined>(resolve => {
    let timer: number | undefined
    const isBack = () => (timer ??= window.setTimeout(resolve, patience))
    const touched = () => performance.now() - begun > opening && isBack()
    const seen = () => {
      if (document.hidden) timer = void clearTimeout(timer)
      else if (leavesApp) isBack()
    }
    addEventListener('pointerdown', touched, { signal })
    addEventListener('popstate', touched, { signal })
    document.addEventListener('visibilitychange', seen, { signal })
  })
  try {
    const answer = await Promise.race([visit().finally(null), silence])
    if (isSame()) return answer
  } catch (error) {
    if (isSame()) throw error
  } finally {
    over.abort()
  }
}

/** The same for what only comes to an end: true once it has. */
export const isDone = (visit: () => Visit<void>, manner?: Manner) =>
  answerOf(async () => {
    await visit().finally(null)
    return true
  }, manner)
