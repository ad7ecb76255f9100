import { toast } from '@/kit/dialogs'

/** Lets another app vouch for the member. What went wrong there isn't logged: it may name a token. */
export async function askApp<Proof>(app?: () => Promise<Proof | undefined>) {
  try {
    return await app?.()
  } catch {
    toast('操作失败，请重试')
  }
}
