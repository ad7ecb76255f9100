import type { Component, InjectionKey } from 'vue'
import type { GoodsRecord } from '@/api/records'

/** What the bar at the foot does for the list above it. */
export interface GoodsPicker {
  has: (item: GoodsRecord) => boolean
  toggle: (item: GoodsRecord) => void
}

/** Stands at the foot of a shop's goods while some are picked for a writing. Shops know nothing of writings. */
export const goodsPicker: InjectionKey<Component> = Symbol('goodsPicker')
