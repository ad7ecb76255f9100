/** Gives a function that tells later whether the same member is there. The kit knows no members: `api/session.ts` does. */
export const members = { watch: () => () => true }

/** Ends the work of whoever has waited for the answer of a member who has gone. Nobody is told of it. */
export class MemberGone extends Error {
  override name = 'MemberGone'
}
/** Keeps it out of the browser's log, too. */
export const passOverGone = () =>
  addEventListener(
    'unhandledrejection',
    event => event.reason instanceof MemberGone && event.preventDefault(),
  )
