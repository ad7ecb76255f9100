import type { ComputedRef, InjectionKey } from 'vue'

/** Told to everything inside a channel. */
export const isShownKey: InjectionKey<ComputedRef<boolean>> = Symbol('isShown')
