import { toAddress } from '@/kit/address'
import { push, switchTab } from '@/kit/navigation'
import { onPageShow } from '@/kit/page'
import { shell } from '@/kit/shell'
import { noteInvitation } from '@/store/invitation'
import { useStore } from '@/store/root'
import { homePage } from '@/store/wayfinding'

/** Listens only once: each login builds the page anew, and the shell can't remove a listener. */
let isListening = false

/** Members who come from outside, by a link that names a post or by somebody's invitation. */
export function useArrivals() {
  const store = useStore()

  async function openPost(id: unknown) {
    // Anybody can have written the link.
    if (!/^\d+$/.test(String(id))) return
    store.isJumpPost = true
    await switchTab(homePage)
    await push(toAddress('/packageA/post-page/post-page', { id: String(id) }))
  }

  function keepInvitation(code: unknown) {
    if (typeof code === 'string' && code) void noteInvitation(code)
  }

  function readArguments() {
    try {
      const { pid, inviteCode } = JSON.parse(shell.takeArguments?.() || '{}')
      void openPost(pid)
      keepInvitation(inviteCode)
    } catch {
      // Arguments that this app doesn't know.
    }
  }
  onPageShow(readArguments)

  if (isListening || !shell.privacyAgreed) return
  isListening = true
  shell.onWakeUp?.(({ id, h5guide, inviteCode }) => {
    if (h5guide === '1') void openPost(id)
    keepInvitation(inviteCode)
  })
}
