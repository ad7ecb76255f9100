import type { InjectionKey } from 'vue'

/** Posts, goods in rows or in two columns, things in a cart or an order, or lines of text. */
export type CardShape = 'post' | 'row' | 'col' | 'order' | 'text'

/** What a list's cards look like, unless they are posts. The grey shapes that keep their place look the same. */
export const cardShape: InjectionKey<CardShape> = Symbol('cardShape')
