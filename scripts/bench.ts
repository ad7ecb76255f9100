import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type CDPSession, chromium, type Page } from 'playwright'
import { build, preview } from 'vite'
import { chromiumPath } from './chromium'

/** The built app at phone size, the processor slowed four times. */
const outDir = mkdtempSync(join(tmpdir(), 'bench-'))
await build({ mode: 'demo', logLevel: 'error', build: { outDir, emptyOutDir: true } })
const server = await preview({ build: { outDir }, preview: { port: 0 }, logLevel: 'error' })
const address = server.resolvedUrls?.local[0] ?? ''
const browser = await chromium.launch({
  executablePath: chromiumPath(),
  args: ['--enable-precise-memory-info'],
})

async function open(route: string) {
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
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  let bytes = 0
  devtools.on('Network.loadingFinished', ({ encodedDataLength }) => (bytes += encodedDataLength))
  await page.goto(`${address}#${route}`)
  return { page, devtools, bytes: () => bytes }
}

const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? NaN

async function heap(devtools: CDPSession) {
  await devtools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devtools.send('Runtime.getHeapUsage')
  return usedSize / 1e6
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

const starts: { paint: number; home: number; bytes: number }[] = []
for (let run = 0; run < 5; run++) {
  const { page, bytes } = await open('/pages/index/index')
  await page.locator('nav').waitFor()
  const home = await page.evaluate(() => performance.now())
  await page.waitForLoadState('networkidle')
  const paint = await page.evaluate(
    () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? NaN,
  )
  starts.push({ paint, home, bytes: bytes() })
  await page.context().close()
}

const { page, devtools } = await open('/pages/index/index')
await page.waitForLoadState('networkidle')
const changes: number[] = []
let before = NaN
for (let opened = 0; opened < 60; opened++) {
  if (opened === 10) before = await heap(devtools)
  changes.push(await pageChange(page, '/packageA/topic/topic-detail?id=1'))
  await page.goBack()
  await page.waitForTimeout(300)
}

const line = (name: string, value: number, unit: string) =>
  console.log(`${name.padEnd(44)}${value.toFixed(1)} ${unit}`)
line('Compressed bytes until the home tab is quiet', median(starts.map(start => start.bytes)) / 1024, 'KB')
line('First paint', median(starts.map(start => start.paint)), 'ms')
line('Home tab shows', median(starts.map(start => start.home)), 'ms')
line('From a tap to the next page', median(changes), 'ms')
line('Memory that fifty pages left behind', (await heap(devtools)) - before, 'MB')

await browser.close()
await server.close()
rmSync(outDir, { recursive: true })
