/** Events that any page may send to any other, with what they carry; nothing is kept for late listeners. */
interface AppEvents {
  /** The member has changed the row of channels. */
  updateChannel: void
  reloadImg: void
  /** The member has tapped the tab that is open. */
  toTop: void
  uOnReachBottom: void
  /** The member follows somebody, or no longer does. */
  followed: { uid: string | number; on: boolean }
  /** The member's application for a certification was taken. */
  applied: void
  /** The member has saved a part of their own card. */
  cardChanged: {
    uid: string | number
    nickname?: string
    signature?: string
    my_picture?: { id: string | number; path: string }[]
  }
  /** The member chooses what to publish. */
  choosesKind: void
  /** The member has published a new post: it belongs into the lists that are open. */
  published: void
  /** An order is paid. `writing`: what it was for, by the name that it is kept under. */
  paid: { writing?: string }
  hideVideo: void
  showVideo: void
  /** A post stands on top somewhere, or no longer; the back end may tell more about it now. */
  refreshlist: void
}

type Listener = (argument: never) => void
const listeners = new Map<string, Set<Listener>>()

/** Gives the way to stop listening. */
export const on = <Name extends keyof AppEvents>(name: Name, listener: (argument: AppEvents[Name]) => void) =>
  listen(name, listener)

export const emit = <Name extends keyof AppEvents>(name: Name, argument: AppEvents[Name]) =>
  tell(name, argument)

/** Events addressed to one page, such as ("index/index", "test"). */
export const pageEvents = {
  on: (page: string, type: string, listener: (argument: string | number) => void) =>
    listen(`${page} ${type}`, listener),
  trigger: ({ page, type }: { page: string; type: string }, argument: string | number) =>
    tell(`${page} ${type}`, argument),
}

function listen(name: string, listener: Listener) {
  const set = listeners.get(name) ?? new Set()
  listeners.set(name, set.add(listener))
  return () => void set.delete(listener)
}

function tell(name: string, argument: unknown) {
  for (const listener of [...(listeners.get(name) ?? [])]) listener(argument as never)
}
