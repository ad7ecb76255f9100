import type { InjectionKey } from 'vue'

/** Posts, goods in rows or in two columns, things in a cart or an order, or lines of text. */
export type CardShape = 'post' | 'row' | 'col' | 'order' | 'text'

/** What a list's cards look like, unless they are posts. The room of those that are on their way has that shape. */
export const cardShape: InjectionKey<CardShape> = Symbol('cardShape')
