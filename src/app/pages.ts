import type { Component } from 'vue'
import { afterPaint } from '@/kit/life'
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

/**
 * Fetches groups of pages before anybody opens one, the first group first. They come one after the other: whoever
 * scrolls meanwhile feels nothing of it.
 */
export async function preloadPages(...groups: string[]) {
  const routes = groups.flatMap(group => Object.keys(loaders).filter(route => route.startsWith(`${group}/`)))
  for (const route of new Set(routes)) {
    if (loaded.has(route)) continue
    await loadPage(route).catch(() => {})
    await new Promise<void>(afterPaint)
  }
}
