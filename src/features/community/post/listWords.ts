import type { InjectionKey } from 'vue'

/** Pages may tell in words of their own what has become of a post. */
export const listWords: InjectionKey<{ unliked?: string; deleted?: string }> = Symbol('listWords')
