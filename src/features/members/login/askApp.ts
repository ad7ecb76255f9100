import { answerOf, type Visit } from '@/kit/answerOf'
import { toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'

/**
 * Asks another app who the member is. Gives nothing to those who have gone on to something else. Its errors aren't
 * logged: they may hold a token.
 */
export async function askApp<Proof>(app?: () => Visit<Proof | undefined>) {
  const isHere = stayed()
  try {
    const proof = app && (await answerOf(app, { leavesApp: true }))
    return isHere() ? proof : undefined
  } catch {
    if (isHere()) toast('操作失败，请重试')
  }
}
