import { dropHeld, heldUntilRestart } from '@/store/keptWriting'

const name = 'new payment password'

/** The first entry of a new payment password, enciphered: it goes into no address and isn't stored. */
export const newPassword = () => heldUntilRestart(name, () => ({}))

/** Both pages that ask for it are over, whichever of them the member looks at. */
export function endEntry() {
  newPassword().isSet = true
  dropHeld(name)
}

/** How many pages the member goes back then; the second one counts. */
export const pagesBack = ({ delta }: { delta?: string }) => Number(delta) || 2
