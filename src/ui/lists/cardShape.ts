import type { InjectionKey } from 'vue'

/**
 * What a list's cards look like, unless they are posts: goods in rows, or in two columns. The room of those that are on
 * their way has that shape.
 */
export const cardShape: InjectionKey<'row' | 'col'> = Symbol('cardShape')
