import {
  computed,
  inject,
  type InjectionKey,
  onBeforeUnmount,
  onMounted,
  provide,
  readonly,
  type Ref,
  ref,
  shallowReactive,
} from 'vue'
import { onAppShow } from './life'
import { closeOnBack, type Page, topPage } from './navigation'

export interface PageContext {
  page: Page
  /** The page's outermost element, for layers: it doesn't scroll, and nothing in it cuts, covers or moves them. */
  frame: Ref<HTMLElement | undefined>
  /** The element that scrolls the page, or this part of it. */
  scroller: Ref<HTMLElement | undefined>
  refreshers: Set<() => Promise<unknown>>
}

export const pageKey: InjectionKey<PageContext> = Symbol('page')

export function usePageContext() {
  const context = inject(pageKey)
  if (!context) throw new Error('Only a page and its parts can do this')
  return context
}

/**
 * For a component that scrolls its content: lists in there follow its scroller. Whoever pulls it down also refreshes
 * what lies around it.
 */
export function provideScroller({
  refreshers: around = new Set(),
  ...context
}: Omit<PageContext, 'refreshers' | 'scroller'> & Partial<PageContext>) {
  const scroller = ref<HTMLElement>()
  const refreshers: PageContext['refreshers'] = shallowReactive(new Set())
  provide(pageKey, { ...context, scroller, refreshers })
  async function refreshAll() {
    const outcomes = await Promise.allSettled([...refreshers, ...around].map(refresher => refresher()))
    return outcomes.every(outcome => outcome.status === 'fulfilled' && outcome.value !== false)
  }
  /** For `PullDown`: nothing while the content has nothing to refresh. */
  const refresh = computed(() => (refreshers.size ? refreshAll : undefined))
  return { scroller, refresh }
}

/** The page that this component belongs to; `query` holds what its address gave. */
export const usePage = () => usePageContext().page

function listen<Listener>(set: Set<Listener>, listener: Listener) {
  set.add(listener)
  onBeforeUnmount(() => set.delete(listener))
}

/** Each time the page comes up, the first time included. What only its opening needs belongs in the setup. */
export const onPageShow = (listener: () => void) => listen(usePage().listeners.show, listener)

/** Each time a member comes to the page, from another one or from another app. */
export function onVisit(listener: () => void) {
  const page = usePage()
  onPageShow(listener)
  onBeforeUnmount(onAppShow(() => page === topPage.value && listener()))
}

/** Each time a member comes back to the page: its opening isn't one. */
export function onReturn(listener: () => void) {
  let isOpen = usePage().mounted
  onVisit(() => {
    if (isOpen) listener()
    isOpen = true
  })
}

/** Each time another page covers this one. For its end there is `onBeforeUnmount`. */
export const onPageHide = (listener: () => void) => listen(usePage().listeners.hide, listener)

/** Whether no other page covers this one. */
export function useIsOnTop() {
  const page = usePage()
  return computed(() => page === topPage.value)
}

/** Each time the member searches for the word that the page shows already, as they do when nothing came. */
export const onSearchAgain = (listener: () => void) => listen(usePage().listeners.search, listener)

/** When the member pulls the page down. The promise resolves to false, or rejects, when nothing came. */
export const onPullDown = (refresh: () => Promise<unknown>) => listen(usePageContext().refreshers, refresh)

/** Whether a new page has slid in: whatever nobody sees before that can wait for it. */
export function useSlidIn() {
  const slidIn = ref(false)
  onMounted(() => setTimeout(() => (slidIn.value = true), 300))
  return readonly(slidIn)
}

/** Offers operations to pages above, which reach them with `prePage`. */
export const exposePage = (offer: object) => void Object.assign(usePage().exposed, offer)

/** The `z-index` of the topmost layer: above whatever pages draw, below the kit's own dialogs. */
let topLayer = 100_000

/** For something that opens over the page: "back" closes it before the page, and what was opened last first. */
export function useBackCloses(close: () => void) {
  const page = usePage()
  const layer = ref(topLayer)
  let release: (() => void) | undefined
  const closed = () => {
    release?.()
    release = undefined
  }
  onBeforeUnmount(closed)
  return {
    /** For `z-index`: what was opened last lies on top. */
    layer: readonly(layer),
    opened() {
      layer.value = ++topLayer
      release ??= closeOnBack(page, () => {
        release = undefined
        close()
      })
    },
    closed,
  }
}
