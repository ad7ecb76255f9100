/** Gives a function that tells later whether the same member is there. The kit knows no members: `api/session.ts` does. */
export const members = { watch: () => () => true }
