import type { Component } from 'vue'
import Unbuilt from './Unbuilt.vue'

type PageLoader = () => Promise<{ default: Component }>

/** Every feature names its pages in its own `pages.ts`: address → component, loaded when first opened. */
const features = import.meta.glob<Record<string, PageLoader>>('@/features/*/pages.ts', {
  eager: true,
  import: 'default',
})
const loaders: Record<string, PageLoader> = Object.assign({}, ...Object.values(features))

/** Even code that is there already comes a frame later when it is imported again. */
const loaded = new Map<string, Component>()

export async function loadPage(route: string): Promise<Component> {
  const page = loaded.get(route) ?? (await loaders[route]?.())?.default ?? Unbuilt
  loaded.set(route, page)
  return page
}

/** Fetches a group's pages before anybody opens one. */
export function preloadPages(group: string) {
  for (const route of Object.keys(loaders))
    if (route.startsWith(`${group}/`)) void loadPage(route).catch(() => {})
}
