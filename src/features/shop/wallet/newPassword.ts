import { dropWriting, heldUntilRestart } from '@/store/keptWriting'

const name = 'new payment password'

/** The new payment password as it was typed first, enciphered. It is never stored, nor written into an address. */
export const newPassword = () => heldUntilRestart(name, (): { code?: string; isSet?: true } => ({}))

/** Ends both pages that ask for the password, whichever of them the member looks at. */
export function endEntry() {
  newPassword().isSet = true
  dropWriting(name)
}

/** How many pages the member goes back after the second entry, counted from there. */
export const pagesBack = ({ delta }: { delta?: string }) => Number(delta) || 2
