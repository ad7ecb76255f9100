import type { Component } from 'vue'
import { afterPaint } from '@/kit/life'
import { routes } from './routes'

export type PageLoader = () => Promise<{ default: Component }>

/** Where most members start. The list of all pages grows with the app, and waits until one of these shows. */
const starts = import.meta.glob<Record<string, PageLoader>>(
  '@/features/*/{adverts,home,post-page}/pages.ts',
  {
    eager: true,
    import: 'default',
  },
)
const firstPages: Record<string, PageLoader> = Object.assign({}, ...Object.values(starts))

/** Even code that is there already comes a frame later when it is imported again. */
const loaded = new Map<string, Component>()

export async function loadPage(route: string): Promise<Component> {
  const known = loaded.get(route)
  if (known) return known
  const load =
    firstPages[route] ?? (await import('./allPages')).pages[route] ?? (() => import('./NotFound.vue'))
  const { forMembers, forBuyers } = routes[route] ?? {}
  const [{ default: content }, frame] = await Promise.all([load(), forMembers && import('./forMembers')])
  const page = frame ? frame.forMembers(content, forBuyers) : content
  loaded.set(route, page)
  return page
}

/** Fetches pages before anybody opens them. One after the other: whoever scrolls meanwhile feels nothing of it. */
export async function preloadPages(routes: string[]) {
  for (const route of routes.filter(route => !loaded.has(route))) {
    await loadPage(route).catch(() => {})
    await new Promise<void>(afterPaint)
  }
}
