import { later } from '@/ui/later'

/** Loaded when needed, as few lists have two columns. */
export const PostColumns = later(() => import('./PostColumns.vue'))
