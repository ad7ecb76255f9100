import type { Component } from 'vue'
import Unbuilt from './Unbuilt.vue'

export type PageLoader = () => Promise<{ default: Component }>

/** Every feature names its pages in its own `pages.ts`: address → component, loaded when first opened. */
const features = import.meta.glob<Record<string, PageLoader>>('@/features/*/pages.ts', {
  eager: true,
  import: 'default',
})
const loaders: Record<string, PageLoader> = Object.assign({}, ...Object.values(features))

export async function loadPage(route: string): Promise<Component> {
  const loader = loaders[route]
  return loader ? (await loader()).default : Unbuilt
}

/** Fetches a group's pages before anybody opens one. */
export function preloadPages(group: string) {
  for (const [route, loader] of Object.entries(loaders))
    if (route.startsWith(`${group}/`)) void loader().catch(() => {})
}
