import { mkdtempSync, rmSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type CDPSession, chromium, type Page } from 'playwright'
import { build, type Plugin, preview } from 'vite'
import { knownChannels } from '../demo/seed/known'
import { builtPages } from './builtPages'
import { chromiumPath } from './browsers'

/** How many times slower a phone's processor is taken to be than this machine's. */
const slowness = 4
const outDir = mkdtempSync(join(tmpdir(), 'bench-'))
await build({ mode: 'demo', logLevel: 'error', build: { outDir, emptyOutDir: true } })
/** Sends a small picture for each photo: the demo's photos are drawings, which the page's own thread has to paint. */
const photos: Plugin = {
  name: 'photos',
  enforce: 'pre',
  configurePreviewServer: server =>
    void server.middlewares.use(async ({ url = '' }, response, next) => {
      if (!/\/public\/(?!video|audio|file)/.test(url)) return next()
      response.setHeader('Cache-Control', 'max-age=86400')
      response.setHeader('Content-Type', 'image/png')
      response.end(await readFile('src/ui/pictures/logo.png'))
    }),
}
const server = await preview({
  build: { outDir },
  preview: { port: 0 },
  logLevel: 'error',
  plugins: [photos],
})
const address = server.resolvedUrls?.local[0] ?? ''
await fetch(`${address}site/demo/demo/channels`, {
  method: 'POST',
  body: JSON.stringify({ ids: [knownChannels.long, knownChannels.mixed] }),
})
const browser = await chromium.launch({
  executablePath: chromiumPath(),
  args: ['--enable-precise-memory-info'],
})
const home = '/pages/index/index'
const linked = '/packageA/post-page/post-page?id=1'
const post = '[role=tabpanel]:not([inert]) article'

/** The network of members who are out: ms of delay, and bytes a second. */
const phoneLine = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 94_000 }

async function open(route: string, { isOnTheWay = false } = {}) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
  })
  // The runner names functions through a helper of its own, which the page lacks.
  await context.addInitScript('globalThis.__name = target => target')
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Network.enable')
  if (isOnTheWay) await devtools.send('Network.emulateNetworkConditions', phoneLine)
  else await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowness })
  // On a slow line the first post is there long before the last picture.
  await page.goto(`${address}#${route}`, { waitUntil: isOnTheWay ? 'commit' : 'load' })
  return { page, devtools }
}

async function logIn(page: Page, route: string) {
  const login = await page.request.post(`${address}site/demo/demo/login`, { data: { uid: 1 } })
  await page.evaluate(
    ({ data: { user, ...login }, route }) => {
      for (const [key, value] of Object.entries({ ...login, userInfo: user, hasLogin: true }))
        localStorage.setItem(key, JSON.stringify(value))
      location.hash = route
      location.reload()
    },
    { ...(await login.json()), route },
  )
}

const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? NaN

async function heap(devtools: CDPSession) {
  await devtools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devtools.send('Runtime.getHeapUsage')
  return usedSize / 1e6
}

/** When something first shows, in ms. Looked for from outside the page, it would seem to come up to half a second later. */
const firstShown = (page: Page, selector: string) =>
  page.evaluate(async selector => {
    while (!document.querySelector(selector)?.clientHeight)
      await new Promise(resolve => requestAnimationFrame(resolve))
    return performance.now()
  }, selector)

/** What the app needs before it can draw posts: its code, its styles and the back end's answers. */
async function firstPost(page: Page) {
  const shown = await firstShown(page, post)
  return page.evaluate(shown => {
    const entries = [
      ...performance.getEntriesByType('navigation'),
      ...performance.getEntriesByType('resource'),
    ] as PerformanceResourceTiming[]
    const needed = entries.filter(({ initiatorType }) => !['img', 'css'].includes(initiatorType))
    return {
      shown,
      paint: performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? NaN,
      bytes: needed.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0),
    }
  }, shown)
}

/** Sizes of the code and the styles that a start fetches within ten seconds, those for the next pages included. */
async function firstFiles() {
  const { page } = await open(home)
  await page.waitForTimeout(10_000)
  const sizes = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .flatMap(entry =>
        entry instanceof PerformanceResourceTiming && /\.(js|css)$/.test(entry.name)
          ? entry.encodedBodySize
          : [],
      ),
  )
  await page.context().close()
  return sizes
}

/** From the tap to the frame in which the next page has content. */
const pageChange = (page: Page, route: string) =>
  page.evaluate(async route => {
    const frame = () => new Promise(resolve => requestAnimationFrame(resolve))
    const started = performance.now()
    const count = document.querySelectorAll('.page:not(.leaving) .content').length
    location.hash = route
    while (document.querySelectorAll('.page:not(.leaving) .content').length <= count) await frame()
    await frame()
    return performance.now() - started
  }, route)

/** A query for every page: each finds the fields that it needs. */
const demoQuery =
  '?id=1&ids=1&gid=1&order_id=1&orderId=1&logId=1&fid=1&uid=3&type=agreement&url=https%3A%2F%2Fexample.com'

/** Pages that are themselves empty: over them lies a question, or a panel that says what has been done. */
const empty = ['packageB/publish/outer-link', 'user/sign-in/webview', 'packageC/activity/apply_success']

/**
 * Opens a page and waits until it has something to read, look at or fill in; whatever turns or pulses until the answer
 * comes is none of these. False for one that leads on.
 */
const openForContent = (page: Page, route: string) =>
  page.evaluate(async route => {
    const { startTime } = performance.mark('tap')
    const contents = () => document.querySelectorAll('.page:not(.leaving) > .body > .content')
    const before = contents().length
    location.hash = route
    const hasContent = () => {
      const content = contents()[before]
      const things = ':is(img, svg, input, iframe):not([role=status] *)'
      return content && (content.textContent?.trim() || content.querySelector(things))
    }
    const { port1: drawn, port2: frame } = new MessageChannel()
    do {
      requestAnimationFrame(() => frame.postMessage(''))
      await new Promise(resolve => (drawn.onmessage = resolve))
    } while (!hasContent() && performance.now() < startTime + 2000)
    performance.mark('content')
    return location.hash.startsWith(`#${route.replace(/\?.*/, '')}`)
  }, route)

/** From the tap on a card to the frame that shows the post's title and text. */
const opening = (page: Page) =>
  page.evaluate(async card => {
    const frame = () => new Promise(resolve => requestAnimationFrame(resolve))
    const started = performance.now()
    document.querySelector<HTMLElement>(card)?.click()
    while (!document.querySelector('h1 ~ .content')?.textContent) await frame()
    await frame()
    return performance.now() - started
  }, post)

interface TraceEvent {
  name: string
  /** When it began, in microseconds. */
  ts: number
  pid: number
  tid: number
  /** Time on the processor, in microseconds. */
  tdur?: number
  args: { name?: string }
}

/**
 * The longest task of the page's own thread, in ms of a slow processor: the median of three runs, because now and
 * then the browser tidies its own memory meanwhile.
 */
async function longestTask(page: Page, devtools: CDPSession, work: () => Promise<unknown>) {
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  const longest: number[] = []
  for (let run = 0; run < 3; run++) longest.push(await longestOnce(page, work))
  return slowness * median(longest)
}

async function longestOnce(page: Page, work: () => Promise<unknown>) {
  await page.waitForTimeout(500)
  const { tasks } = await trace(page, work)
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / 1000
}

/** Notes what the page's own thread does during some work. */
async function trace<Result>(page: Page, work: () => Promise<Result>) {
  await browser.startTracing(page, { categories: ['toplevel', 'blink.user_timing'] })
  const result = await work()
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] }
  const threads = traceEvents.filter(({ args }) => args.name === 'CrRendererMain')
  const tasks = traceEvents.filter(
    ({ name, pid, tid }) =>
      name === 'ThreadControllerImpl::RunTask' &&
      threads.some(thread => thread.pid === pid && thread.tid === tid),
  )
  const timeOf = (mark: string) => traceEvents.find(({ name }) => name === mark)?.ts ?? NaN
  return { result, tasks, timeOf }
}

/**
 * From the tap to the frame with the first content, in ms. It counts the processor's time as often as a phone is
 * slower. The browser can slow itself down, but would then slow its waiting, too, and on some machines more than on
 * others.
 */
async function firstContent(page: Page, route: string) {
  const { result: isThere, tasks, timeOf } = await trace(page, () => openForContent(page, route))
  if (!isThere) return
  const [from, to] = [timeOf('tap'), timeOf('content')]
  const busy = tasks.filter(({ ts }) => ts > from && ts < to).reduce((sum, { tdur = 0 }) => sum + tdur, 0)
  return (to - from + (slowness - 1) * busy) / 1000
}

const line = (name: string, value: number, unit: string) =>
  console.log(`${name.padEnd(44)}${value.toFixed(1)} ${unit}`)

/** How long the app takes to start, and what it fetches for that. */
async function starting() {
  const first: Awaited<ReturnType<typeof firstPost>>[] = []
  const second: typeof first = []
  for (let run = 0; run < 5; run++) {
    const { page } = await open(home)
    first.push(await firstPost(page))
    await page.waitForLoadState('networkidle')
    await page.reload()
    second.push(await firstPost(page))
    await page.context().close()
  }
  line('Compressed, until the first post shows', median(first.map(({ bytes }) => bytes)) / 1024, 'KB')
  const files = await firstFiles()
  line('Compressed, within ten seconds', files.reduce((sum, size) => sum + size, 0) / 1024, 'KB')
  line('Files within ten seconds', files.length, '')
  line('First paint', median(first.map(({ paint }) => paint)), 'ms')
  line('First post shows', median(first.map(({ shown }) => shown)), 'ms')
  line('First post shows at the second start', median(second.map(({ shown }) => shown)), 'ms')
  line("First post shows on a phone's line", await startOnTheWay(home), 'ms')
  line("A linked post shows on a phone's line", await startOnTheWay(linked, 'h1 ~ .content'), 'ms')
  line('What stands below it shows', await startOnTheWay(linked, 'h1 ~ .views'), 'ms')
}

/** The start with a phone's network, which takes most of the time: the processor is as fast as this machine's. */
async function startOnTheWay(route: string, shown = post) {
  const times: number[] = []
  for (let run = 0; run < 5; run++) {
    const { page } = await open(route, { isOnTheWay: true })
    times.push(await firstShown(page, shown))
    await page.context().close()
  }
  return median(times)
}

async function openHome() {
  const { page, devtools } = await open(home)
  await page.locator(post).first().waitFor()
  await page.waitForLoadState('networkidle')
  return { page, devtools }
}

/** From a tap to what it opens. */
async function tapping() {
  const { page, devtools } = await openHome()
  const openings: number[] = []
  for (let opened = 0; opened < 15; opened++) {
    openings.push(await opening(page))
    await page.waitForTimeout(1000)
    await page.goBack()
    await page.waitForTimeout(500)
  }
  line("From a tap on a card to the post's text", median(openings), 'ms')

  const changes: number[] = []
  let before = NaN
  for (let opened = 0; opened < 60; opened++) {
    if (opened === 10) before = await heap(devtools)
    changes.push(await pageChange(page, '/packageA/topic/topic-detail?id=1'))
    await page.goBack()
    await page.waitForTimeout(300)
  }
  line('From a tap to the next page', median(changes), 'ms')
  line('Memory that fifty pages left behind', (await heap(devtools)) - before, 'MB')
  await page.context().close()
}

/** Long feeds and long discussions, thrown by a finger. */
async function scrolling() {
  const { page, devtools } = await openHome()
  await page.getByRole('tab', { name: '长列表' }).click()
  await page.locator(post).first().waitFor()
  const before = await heap(devtools)
  /** As fast as a finger throws a list: 6,000 px in a second of full frames. */
  const scroll = (step: number, item = post) =>
    page.evaluate(
      async ([item, step]) => {
        const box = document.querySelector(item)?.closest('.pane, .row > section')
        for (let frame = 0; box && frame < 300; frame++) {
          box.scrollTop += step
          await new Promise(requestAnimationFrame)
        }
      },
      [item, step] as const,
    )
  line('Longest task while a long feed grows', await longestTask(page, devtools, () => scroll(100)), 'ms')
  const end = page.locator('[role=tabpanel]:not([inert])').getByText('没有更多了')
  while (!(await end.count())) {
    await page.evaluate(post => document.querySelector(post)?.closest('.pane')?.scrollBy(0, 1e6), post)
    await page.waitForTimeout(30)
  }
  line('Longest task in a feed of 2,000 posts', await longestTask(page, devtools, () => scroll(-100)), 'ms')
  line('Posts in the page', await page.locator(post).count(), '')
  line('Memory of the feed', (await heap(devtools)) - before, 'MB')

  // Guests see one comment only.
  await logIn(page, '/packageA/post-page/post-page?id=36&comment=1')
  const comment = 'section:not([inert]) > .discussion article'
  await page.locator(comment).first().waitFor()
  const reading = () => scroll(100, comment)
  line('Longest task while 2,000 comments are read', await longestTask(page, devtools, reading), 'ms')
  line('Comments in the page', await page.locator(comment).count(), '')
  await page.context().close()
}

async function watching() {
  const { page, devtools } = await open(home)
  await page.getByRole('tab', { name: '混排', exact: true }).click()
  await page.locator(post, { hasText: '第1个短片' }).waitFor()
  /** From a tap on the card, or else from the end of a swipe, to the first frame of the film in sight. */
  const untilFilm = (step = 0) =>
    page.evaluate(
      async ([card, step]) => {
        const frame = () => new Promise(requestAnimationFrame)
        const list = document.querySelector('.viewer .list')
        const top = (list?.scrollTop ?? 0) + step * (list?.clientHeight ?? 0)
        while (list && list.scrollHeight < top + list.clientHeight) await frame()
        list?.scrollTo({ top, behavior: 'smooth' })
        while (list && Math.abs(list.scrollTop - top) > 1) await frame()
        const started = performance.now()
        if (!list) document.querySelector<HTMLElement>(card)?.click()
        // Two of the films are broken.
        const film = '.viewer section:not([inert]) :is(.playing.visible, .failed)'
        while (!document.querySelector(film)) await frame()
        return performance.now() - started
      },
      [post, step] as const,
    )
  line('From a tap on a video to its first frame', await untilFilm(), 'ms')
  const swipes: number[] = []
  let before = NaN
  for (let swipe = 0; swipe < 110; swipe++) {
    if (swipe === 10) before = await heap(devtools)
    // To the end of the channel and back.
    swipes.push(await untilFilm(swipe % 60 < 30 ? 1 : -1))
    await page.waitForTimeout(300)
  }
  line('From the end of a swipe to the first frame', median(swipes), 'ms')
  line('Memory that a hundred swipes left behind', (await heap(devtools)) - before, 'MB')
  await page.context().close()
}

/** Every page, opened three times as a member: this takes ten minutes. */
async function allPages() {
  const { page, devtools } = await open(home)
  await logIn(page, home)
  await page.locator(post).first().waitFor()
  await page.waitForLoadState('networkidle')
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  const routesToOpen = builtPages().filter(route => !empty.includes(route))
  const found: { route: string; time: number }[] = []
  for (const [place, route] of routesToOpen.entries()) {
    if (process.stderr.isTTY) process.stderr.write(`\r${place + 1} of ${routesToOpen.length} pages `)
    else if (place % 50 === 0) console.error(`${place} of ${routesToOpen.length} pages`)
    const times: number[] = []
    for (let run = 0; run < 3; run++) {
      const time = await firstContent(page, `/${route}${demoQuery}`)
      if (time) times.push(time)
      await page.goto(`${address}#${home}`)
      await page.waitForTimeout(400)
    }
    if (times.length) found.push({ route, time: median(times) })
  }
  found.sort((one, other) => other.time - one.time)
  const slow = found.filter(({ time }) => time > 100)
  console.log(`\nFrom the tap to the first content: ${slow.length} of ${found.length} pages take over 100 ms`)
  line('The middle of all', median(found.map(({ time }) => time)), 'ms')
  for (const { route, time } of slow.slice(0, 20)) line(route, time, 'ms')
  await page.context().close()
}

/** `npm run bench` measures everything, `npm run bench -- start pages` only these. */
const parts = { start: starting, tap: tapping, scroll: scrolling, watch: watching, pages: allPages }
const wanted = process.argv.slice(2)
for (const [name, measure] of Object.entries(parts))
  if (!wanted.length || wanted.includes(name)) await measure()

await browser.close()
await server.close()
rmSync(outDir, { recursive: true })
