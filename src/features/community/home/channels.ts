import type { ComputedRef, InjectionKey } from 'vue'

/** The channels that every site has. */
export const channelIds = { follow: 1, recommend: 2, forum: 3, topic: 4 }

/** Told to everything inside a channel. */
export const isShownKey: InjectionKey<ComputedRef<boolean>> = Symbol('isShown')
