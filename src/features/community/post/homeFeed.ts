import type { InjectionKey } from 'vue'

/** Provided by the home tab: its cards keep their texts shorter, and their thumbs calmer. */
export const homeFeed: InjectionKey<boolean> = Symbol('homeFeed')
