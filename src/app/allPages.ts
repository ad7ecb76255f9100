import type { PageLoader } from './pages'

/** Every feature names its pages in its own `pages.ts`: address → component, loaded when first opened. */
const features = import.meta.glob<Record<string, PageLoader>>('@/features/*/*/pages.ts', {
  eager: true,
  import: 'default',
})
const pages: Record<string, PageLoader> = Object.assign({}, ...Object.values(features))
export default pages
