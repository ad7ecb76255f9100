/*
 * Starts a Vite server, opens one route in a Chromium the size of a phone and saves a picture of
 * it. The options become entries of `storage`, which must be complete before the page opens.
 */
import { chromium } from 'playwright'
import { createServer } from 'vite'
import { chromiumPath } from './browsers'

const { values, positionals } = parse()

/** `npm run shot -- '/pages/index/index' out.png [--uid 1] [--large] [--full] [--wait 500]` */
function parse() {
  const positionals: string[] = []
  const values: Record<string, string> = {}
  const args = process.argv.slice(2)
  for (let at = 0; at < args.length; at++) {
    // Only a word that begins with a digit is taken as an option's value: `--wait 500` gives
    // "500", while `--large out.png` gives "yes" and leaves the file name a positional.
    const word = args[at] ?? ''
    if (!word.startsWith('--')) positionals.push(word)
    else values[word.slice(2)] = /^\d/.test(args[at + 1] ?? '') ? (args[++at] ?? '') : 'yes'
  }
  return { values, positionals }
}

const [route = '', file = 'shot.png'] = positionals
const server = await createServer({ server: { port: 0 }, logLevel: 'error' })
await server.listen()
const address = server.resolvedUrls?.local[0] ?? ''
const browser = await chromium.launch({ executablePath: chromiumPath() })
/**
 * At two pixels per point the picture measures 780 × 1688, or 780 × 4800 with `--full`, which
 * makes the viewport taller.
 */
const page = await browser.newPage({
  viewport: { width: 390, height: values.full ? 2400 : 844 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'zh-CN',
})
page.on('pageerror', error => console.error(error.message))
page.on('console', message => message.type() === 'error' && console.error(message.text()))

const storage: Record<string, unknown> = values.large ? { fontLevel: 'large' } : {}
if (values.uid) {
  const answer = await fetch(`${address}site/demo/demo/login`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ uid: Number(values.uid) }),
  })
  const { user, token, token_time } = (await answer.json()).data
  Object.assign(storage, { userInfo: user, token, token_time, hasLogin: true })
}
// Runs in the page before its own scripts, so that they already find the login. The function can't
// see this script's variables, hence the argument.
await page.addInitScript(storage => {
  for (const [key, value] of Object.entries(storage)) localStorage.setItem(key, JSON.stringify(value))
}, storage)

await page.goto(`${address}#${route}`, { waitUntil: 'networkidle' })
await page.waitForTimeout(Number(values.wait ?? 500))
await page.screenshot({ path: file })
await browser.close()
await server.close()
