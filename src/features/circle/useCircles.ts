import { shallowRef } from 'vue'
import { type CircleRecord, myCircles } from '@/api/com'
import { isOk } from '@/api/reply'
import { ucardForumList } from '@/api/vyapi'
import { onPageShow } from '@/kit/page'
import { useCache } from '@/store/cache'

interface Circles {
  joined: CircleRecord[]
  /** Those that the member manages, and those that they have asked for. */
  managed: CircleRecord[]
}

/** A page with fewer circles is the last one. */
const full = 9

/** Nothing when one of the pages doesn't come. */
async function allOf(ask: (page: number) => Promise<CircleRecord[] | undefined>) {
  const all = new Map<string, CircleRecord>()
  for (let page = 1; ; page++) {
    const circles = await ask(page).catch(() => undefined)
    if (!circles) return
    const before = all.size
    for (const circle of circles) all.set(String(circle.id), circle)
    if (circles.length < full || all.size === before) return [...all.values()]
  }
}

async function joinedOn(page: number) {
  const reply = await ucardForumList({ page })
  return isOk(reply) ? reply.data.list : undefined
}

async function managedOn(page: number) {
  const reply = await myCircles({ page })
  return isOk(reply) ? reply.data : undefined
}

/** The member's circles, up to date each time the page is shown; until then those of the last time. */
export function useCircles() {
  const cache = useCache()
  const circles = shallowRef(cache.get<Circles>('circles'))
  const failed = shallowRef(false)
  let asked = 0

  async function load() {
    const mine = ++asked
    failed.value = false
    const [joined, managed] = await Promise.all([allOf(joinedOn), allOf(managedOn)])
    if (mine !== asked) return
    failed.value = !joined || !managed
    if (!joined || !managed) return
    circles.value = { joined, managed }
    cache.set({ name: 'circles', value: circles.value })
  }
  void load()
  onPageShow(load)

  return { circles, failed, load }
}
