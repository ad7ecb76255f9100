import type { PageLoader } from './pages'

/** Every feature names its pages in its own `pages.ts`: address → component, loaded when first opened. */
export const features = Object.values(
  import.meta.glob<Record<string, PageLoader>>('@/features/*/*/pages.ts', { eager: true, import: 'default' }),
)
export const pages: Record<string, PageLoader> = Object.assign({}, ...features)
