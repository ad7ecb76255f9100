import { dropHeld, heldWriting } from '@/store/keptWriting'

/** The first entry of a new payment password, enciphered: it goes into no address and isn't stored. */
const name = 'new payment password'
const entry = () => heldWriting<{ code?: string }>(name, () => ({}))

export const keepEntry = (code: string) => void (entry().code = code)
export const keptEntry = () => entry().code
export const forgetEntry = () => dropHeld(name)
