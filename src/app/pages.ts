import type { Component } from 'vue'
import { afterPaint, ahead } from '@/kit/life'
import type { PageSettings } from '@/kit/route'

export type LoadedPages = Record<string, PageSettings & { component: () => Promise<{ default: Component }> }>

/** The settings of all pages. `scripts/pageSettings.ts` leaves their components out, which would weigh more. */
const settings = import.meta.glob<Record<string, PageSettings>>('@/features/*/*/pages.ts', {
  eager: true,
  import: 'default',
  query: '?settings',
})
export const pages: Record<string, PageSettings> = Object.assign({}, ...Object.values(settings))

/** The pages where most members start. The list of all others grows with the app, and loads after one of these. */
const starts = import.meta.glob<LoadedPages>('@/features/*/{adverts,home,post-page}/pages.ts', {
  eager: true,
  import: 'default',
})
const firstPages: LoadedPages = Object.assign({}, ...Object.values(starts))

/** Components that are there already: importing them again would take a frame. */
const loaded = new Map<string, Component>()

export async function loadPage(route: string): Promise<Component> {
  const known = loaded.get(route)
  if (known) return known
  const page = firstPages[route] ?? (await import('./allPages')).loaders[route]
  if (!page) throw new Error(`No page at "${route}"`)
  const { forMembers, forBuyers, component } = page
  const [{ default: content }, frame] = await Promise.all([component(), forMembers && import('./forMembers')])
  const drawn = frame ? frame.builtForMembers(content, forBuyers) : content
  loaded.set(route, drawn)
  return drawn
}

/** Fetches pages before anybody opens them. One after the other: whoever scrolls meanwhile feels nothing of it. */
export async function preloadPages(routes: string[]) {
  for (const route of routes.filter(route => !loaded.has(route))) {
    // First the frame, if the page has one, so that only one thing at a time can be missing.
    const frame = async () => pages[route]?.forMembers && import('./forMembers')
    await ahead(frame().then(() => loadPage(route)))
    await new Promise<void>(afterPaint)
  }
}
