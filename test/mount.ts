/*
 * Draws a single component in the real document, with a Vue app, a Pinia and a page context of its
 * own. The navigation is started only while there is no top page, so later mounts reuse it. Each
 * mount leaves its cleanup in `unmount`, which runs after the test.
 */
import 'vant/es/style/base.css'
import { createPinia } from 'pinia'
import { afterEach } from 'vitest'
import { type Component, createApp, h, ref, shallowRef } from 'vue'
import '@/app/base.css'
import '@/app/classes.css'
import { pages } from '@/app/pages'
import { push, startNavigation, topPage } from '@/kit/navigation'
import { type PageContext, pageKey } from '@/kit/page'

declare module '@/kit/route' {
  interface App {
    tests: 'test/below' | 'test/page'
  }
}

let unmount: (() => void) | undefined
// Looks `unmount` up when a test ends; handed over directly, it would still be undefined here.
afterEach(() => unmount?.())

type Anything = never

/** What a component takes. Those that need nothing may go without. */
type Props<Of> = Of extends new (...args: Anything) => { $props: infer Given }
  ? Given
  : Of extends (props: infer Given, ...rest: Anything) => unknown
    ? Given
    : object
/**
 * `{ a?: string }` accepts an empty object, so `props` may be left out; `{ a: string }` doesn't,
 * so it must be given.
 */
type Given<Of> = object extends Props<Of> ? [props?: Props<Of>] : [props: Props<Of>]

/** What a component exposes. */
type Exposed<Of> = Of extends new (...args: Anything) => infer Instance
  ? Instance
  : Of extends (props: Anything, context: Anything, expose: (exposed: infer Offered) => void) => unknown
    ? Offered
    : object

/** Draws a component as part of a page, until the test ends. Gives what it exposes. */
export function mount<Of extends Component>(
  component: Of,
  ...[props, content]: [...Given<Of>, content?: () => unknown]
) {
  if (!topPage.value) {
    startNavigation({ ...pages, 'test/below': { title: '' }, 'test/page': { title: '' } }, '/test/below')
    void push('/test/page')
  }
  const page = topPage.value
  if (!page) throw new Error('No page')
  const box = document.createElement('div')
  box.id = 'app'
  document.body.append(box)
  // Vue fills this during `app.mount`, so it can be read right after.
  const exposed = shallowRef()
  const app = createApp(() => h(component, { ...props, ref: exposed }, content && { default: content }))
  app.use(createPinia())
  const context: PageContext = {
    page,
    frame: ref(document.body),
    scroller: ref(box),
    refreshers: new Set(),
  }
  app.provide(pageKey, context)
  app.mount(box)
  unmount = () => {
    app.unmount()
    box.remove()
    unmount = undefined
  }
  return exposed.value as Exposed<Of>
}
