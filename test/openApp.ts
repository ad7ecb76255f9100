import { randomUUID } from 'node:crypto'
import { type Browser, chromium, devices, type Locator, type Page, selectors } from 'playwright'
import { afterAll, afterEach, inject } from 'vitest'
import { chromiumPath } from '../scripts/browsers'

let browser: Browser | undefined
const opened: Page[] = []

afterEach(async ({ task }) => {
  const pages = opened.splice(0)
  if (task.result?.state === 'fail') for (const page of pages) console.error(await whatIsShown(page))
  // A browser that is asked to close while a restart of the app waits for one of the test's routes never does.
  await Promise.all(pages.map(page => page.unrouteAll({ behavior: 'ignoreErrors' })))
  await Promise.all(pages.map(page => page.context().close()))
})
afterAll(() => browser?.close())

/** Tells what the page shows when a test has failed: nobody can look at the machine. */
async function whatIsShown(page: Page) {
  const text = await page.locator('#app').innerText({ timeout: 5000 }).catch(String)
  return `${page.url()}\n${text.slice(-2000)}`
}

/** `moving=page` finds a page on its way in or out, one that is about to be covered, or one that has only just come. */
await selectors.register('moving', () => {
  const queryAll = (root: Document | Element) => {
    const pages = [...root.querySelectorAll('#app > .page:not([inert])')]
    return pages
      .slice(1)
      .concat(pages.filter(page => page.getAnimations().length || window.isNew?.()))
      .slice(0, 1)
  }
  return { queryAll, query: (root: Document | Element) => queryAll(root)[0] }
})

declare global {
  interface Window {
    hear?: (text: string) => string | undefined
    /** The app takes a quick tap on a page that has just come for the second half of the tap that has opened it. */
    isNew?: () => boolean
    /** False right after a tap: the app would take another one for its second half. */
    mayTap?: () => boolean
  }
}

export interface OpenOptions {
  /** Logs this member of the demo site in. */
  uid?: number
  /** Texts that an earlier run left in the phone's storage. */
  storage?: Record<string, string>
  /** As the phone's own app, version 1.0.0; it starts with the `arguments` that the session's storage holds. */
  installed?: boolean
  /** On an iPhone, where some things are sold in other ways. */
  iPhone?: boolean
  /** By how many hours the phone's clock is ahead. */
  ahead?: number
  /** The site of a phone that is open already. */
  on?: DemoSite
  /** Prepares the site before the app starts. */
  prepare?: (site: DemoSite) => Promise<unknown>
}

/** The page that the member sees; for a moment the one that was left stands there, too. */
export const frontPage = (app: Page) => app.locator('#app > .page:not([inert], .leaving)').last()

/** Opens a page over the others, as a link would. */
export const goTo = (app: Page, address: string) => app.evaluate(hash => void (location.hash = hash), address)

/** Waits for a toast with this text, and gives all that it says. One that is over already counts, but only once. */
export async function says(app: Page, text: string) {
  const toast = await app.waitForFunction(text => window.hear?.(text), text)
  return String(await toast.jsonValue())
}

/** Taps what is given, or the button with that name, no faster than a finger that means it. */
export async function tap(app: Page, target: Locator | string) {
  await app.waitForFunction(() => window.mayTap?.())
  await found(app, target).tap()
}

/** Taps twice where one tap is meant, but not as a part of the tap before. */
export async function doubleTap(app: Page, target: Locator | string) {
  await app.waitForFunction(() => window.mayTap?.())
  await found(app, target).dblclick()
}

const found = (app: Page, target: Locator | string) =>
  typeof target === 'string' ? app.getByRole('button', { name: target, exact: true }).last() : target

/** Types the payment password on the keys of its sheet, once that has had the time to rise. */
export async function enterPassword(app: Page, password = '123456') {
  await app.waitForFunction(() => window.mayTap?.())
  for (const digit of password) await app.getByRole('dialog').getByRole('button', { name: digit }).tap()
}

/** Logs in on the login page, as a member would, with the number and the password of the demo's seed. */
export async function logInByPassword(app: Page, uid = 1) {
  const page = frontPage(app)
  await tap(app, page.getByText('账号密码登录'))
  await page.getByPlaceholder('手机号/邮箱').fill(`138${String(uid).padStart(8, '0')}`)
  await page.getByPlaceholder('密码').fill('demo1234')
  await page.getByRole('checkbox').check()
  await tap(app, page.getByRole('button', { name: '登录', exact: true }))
}

/** The calls that only the demo site has. */
export interface DemoSite {
  name: string
  post: (path: string, body: object) => Promise<unknown>
  /** What came with each call of the path. */
  calls: <Fields extends object = Record<string, unknown>>(path: string) => Promise<Fields[]>
}

/** A demo site that nobody else uses, or the one with that name. */
export function demoSite(name: string = randomUUID()) {
  const address = inject('appAddress')
  const site: DemoSite = {
    name,
    async post(path, body) {
      const response = await fetch(`${address}site/${name}/demo/${path}`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(body),
      })
      return response.json()
    },
    async calls<Fields>(path: string) {
      const { data } = (await site.post('calls', { path })) as { data: { fields: Fields }[] }
      return data.map(({ fields }) => fields)
    },
  }
  return site
}

/** What the app keeps of a member who has logged in, and of one whom nothing greets. */
export async function keptTexts(site: DemoSite, uid?: number): Promise<Record<string, string>> {
  // Whoever was invited a moment ago is left alone: no sheet opens over what a slow guest is about to tap.
  return { postTime: String(Date.now()), ...(uid && stored(await site.post('login', { uid }))) }
}

/** Opens the whole app at a route, in a phone-size browser, against a demo site that nobody else uses. */
export async function openApp(
  route = '',
  { uid, storage, installed, iPhone, ahead, on, prepare }: OpenOptions = {},
) {
  const site = on ?? demoSite()
  await prepare?.(site)
  browser ??= await chromium.launch({ executablePath: chromiumPath() })
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    userAgent: iPhone ? devices['iPhone 15'].userAgent : undefined,
  })
  const app = await context.newPage()
  opened.push(app)
  // Shorter than a test may take, so that a failure tells what was waited for.
  app.setDefaultTimeout(20_000)
  // Members tap what stands still, and have a look at it first. Playwright would even scroll what moves, and so bring
  // up the next tab.
  await app.addLocatorHandler(app.locator('moving=page'), () => app.waitForTimeout(100))
  await context.addInitScript(noteArrivals)
  await context.addInitScript(listenToToasts)
  if (installed) await app.addInitScript(attachShell)
  if (ahead) await app.addInitScript(turnClock, ahead)
  await remember(app, { ...(await keptTexts(site, uid)), ...storage })
  await app.goto(`${inject('appAddress')}?site=${site.name}#${route}`)
  return { app, site }
}

function noteArrivals() {
  let last = -1000
  const isPage = (node: Node) => node instanceof Element && node.matches('#app > .page')
  new MutationObserver(changes => {
    if (changes.some(({ addedNodes }) => [...addedNodes].some(isPage))) last = performance.now()
  }).observe(document, { childList: true, subtree: true })
  window.isNew = () => performance.now() - last < 600
  let tappedAt = -1000
  addEventListener('click', () => (tappedAt = performance.now()), true)
  window.mayTap = () => performance.now() - tappedAt > 650
}

function listenToToasts() {
  const toasts: string[] = []
  let shown = ''
  new MutationObserver(() => {
    const text = document.querySelector('#app > .layer > [role=status]')?.textContent ?? ''
    if (text && text !== shown) toasts.push(text)
    shown = text
  }).observe(document, { childList: true, subtree: true, characterData: true })
  window.hear = text => {
    const place = toasts.findIndex(toast => toast.includes(text))
    // Of two that say the same, the second may have taken the place of the first.
    if (place < 0) return shown.includes(text) ? shown : undefined
    return toasts.splice(0, place + 1).at(-1)
  }
}

function turnClock(hours: number) {
  const now = () => performance.timeOrigin + performance.now() + hours * 3_600_000
  window.Date = new Proxy(Date, {
    construct: (target, given, self) => Reflect.construct(target, given.length ? given : [now()], self),
    get: (target, name, self) => (name === 'now' ? now : Reflect.get(target, name, self)),
  })
}

function attachShell() {
  const nothing = () => {}
  const phoneShell = {
    appVersion: '1.0.0',
    privacyAgreed: false,
    pushClientId: async () => '',
    onPush: nothing,
    onPushTap: nothing,
    notify: nothing,
    setBadge: nothing,
    takeArguments() {
      const given = sessionStorage.getItem('arguments') ?? ''
      sessionStorage.removeItem('arguments')
      return given
    },
  }
  Object.assign(window, { phoneShell })
}

/** As the app itself stores a login. */
function stored(login: unknown) {
  const { user, token, token_time } = (login as { data: Record<string, unknown> }).data
  const records = Object.entries({ userInfo: user, token, token_time, hasLogin: true })
  return Object.fromEntries(records.map(([key, value]) => [key, JSON.stringify(value)]))
}

const remember = (app: Page, texts: Record<string, string>) =>
  app.addInitScript(texts => {
    if (sessionStorage.getItem('remembered')) return
    sessionStorage.setItem('remembered', '1')
    for (const [key, text] of Object.entries(texts)) localStorage.setItem(key, text)
  }, texts)
