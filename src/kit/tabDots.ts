import { reactive } from 'vue'

/** Tabs that carry the red dot, by their place. */
export const tabDots = reactive(new Set<number>())
