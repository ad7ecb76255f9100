import { toast } from '@/kit/dialogs'

/** Asks another app who the member is. Its errors aren't logged: they may hold a token. */
export async function askApp<Proof>(app?: () => Promise<Proof | undefined>) {
  try {
    return await app?.()
  } catch {
    toast('操作失败，请重试')
  }
}
