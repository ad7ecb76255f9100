import type { Id } from '@/api/reply'

// Values in the form in which they are sent.

export const flag = (on: unknown): 0 | 1 => (on ? 1 : 0)
export const idsOf = (list: { id?: Id }[]) => list.flatMap(({ id }) => id ?? []).join()
export const uidsOf = (list: { uid?: Id }[]) => list.flatMap(({ uid }) => uid ?? []).join()
