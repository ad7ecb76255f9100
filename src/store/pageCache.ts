import { longRecord } from '@/kit/storage'

const day = 86_400_000
const maxCount = 10

interface Entry {
  name: string
  value: unknown
  time: number
}

const record = longRecord<Entry[]>('pageCache')
const entries = () => record.get() || []

/** What a page showed last, for its next opening. */
export const getPageCache = <Value>(name: string) =>
  entries().find(entry => entry.name === name)?.value as Value | undefined

/** With a `key` one field of the value is written. The entry made first is the first to go. */
export function setPageCache({ name, key: field, value }: { name: string; key?: string; value: unknown }) {
  const list = entries()
  const known = list.find(entry => entry.name === name)
  const entry = known ?? { name, value: {}, time: 0 }
  entry.value = field ? { ...(entry.value as object), [field]: value } : value
  entry.time = Date.now() + day
  record.set((known ? list : [...list, entry]).slice(-maxCount))
}
