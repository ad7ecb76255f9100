import { writingInMemory } from '@/store/keptWriting'

/** The first entry of a new payment password, enciphered: it goes into no address and isn't stored. */
const entries = writingInMemory<{ code?: string }>(() => ({}))
const name = 'new payment password'

export const keepEntry = (code: string) => void (entries.open(name).code = code)
export const keptEntry = () => entries.open(name).code
export const forgetEntry = () => entries.drop(name)
