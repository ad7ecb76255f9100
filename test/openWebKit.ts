import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, createServer } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'
import { inject, onTestFinished, vi } from 'vitest'
import { type DemoSite, keptTexts } from './openApp'

/** Starts a program until the test ends. */
function start(program: string, args: string[], env = {}) {
  const running = spawn(program, args, {
    env: { ...process.env, ...env },
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  })
  onTestFinished(() => void running.kill())
  return running
}

/** A port that nobody else uses: the driver can't choose one itself. */
async function freePort() {
  const server = createServer().listen(0)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

/** Runs in the page: the place of the topmost thing with this text, label or placeholder, unless something covers it. */
function placeOf(name: string) {
  for (const element of [...document.querySelectorAll('#app *')].reverse()) {
    const texts = [...element.childNodes].map(node => node.nodeValue)
    const names = [...texts, element.getAttribute('aria-label'), element.getAttribute('placeholder')]
    if (!names.some(one => one?.trim() === name) || element.closest('[inert]')) continue
    element.scrollIntoView({ block: 'center' })
    const { x, y, width, height } = element.getBoundingClientRect()
    const centre = { x: Math.round(x + width / 2), y: Math.round(y + height / 2) }
    if (element.contains(document.elementFromPoint(centre.x, centre.y))) return centre
  }
  return undefined
}

/** Runs in the page, and opens another one over it, as a link would. */
export const goTo = (address: string) => void (location.hash = address)

/** A busy machine takes its time. */
const patience = { timeout: 30_000, interval: 100 }

interface Opening {
  /** Logs this member of the demo site in. */
  uid?: number
  /** Where the app is served, if it isn't the usual place. */
  address?: string
}

/**
 * Opens the app in WebKit, the engine of every iPhone's browser, until the test ends. Debian's driver speaks the WebDriver protocol;
 * the browser draws on a screen that nobody sees.
 */
export async function openWebKit(site: DemoSite, { uid, address = inject('appAddress') }: Opening = {}) {
  const screen = start('Xvfb', ['-displayfd', '3', '-screen', '0', '1000x1000x24'])
  const [display] = await once(screen.stdio[3] ?? screen, 'data')
  const port = await freePort()
  start('WebKitWebDriver', [`--port=${port}`], {
    DISPLAY: `:${String(display).trim()}`,
    // Without a graphics card, and as root in a container.
    WEBKIT_DISABLE_COMPOSITING_MODE: '1',
    WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1',
  })
  async function ask<Answer>(path: string, body?: object): Promise<Answer> {
    const reply = await fetch(`http://127.0.0.1:${port}/session${path}`, {
      method: body ? 'POST' : 'DELETE',
      body: JSON.stringify(body),
    })
    const { value } = await reply.json()
    if (!reply.ok) throw new Error(`${value.error}: ${value.message}`)
    return value
  }
  const { sessionId } = await vi.waitFor(() => ask<{ sessionId: string }>('', { capabilities: {} }), patience)
  onTestFinished(() => ask(`/${sessionId}`))
  await ask(`/${sessionId}/window/rect`, { width: 390, height: 844 })
  const act = (id: string, type: string, actions: object[], parameters?: object) =>
    ask(`/${sessionId}/actions`, { actions: [{ id, type, parameters, actions }] })

  const wanted = async (name: string) => new Error(`“${name}” isn't there, but:\n${await phone.text()}`)

  const phone = {
    go: (url: string) => ask(`/${sessionId}/url`, { url }),
    /** As with the browser's own button, which passes over what a page has added without a touch. */
    back: () => ask(`/${sessionId}/back`, {}),
    /** Starts the app anew, at a route. */
    start: (route = '') => phone.go(`${address}?site=${site.name}#${route}`),

    run: <Given extends unknown[], Result>(task: (...given: Given) => Result, ...args: Given) =>
      ask<Result>(`/${sessionId}/execute/sync`, { script: `return (${task})(...arguments)`, args }),

    /** All that can be read now. */
    text: () => phone.run(() => document.body.innerText),

    /** Waits for a text. */
    reads: (text: string) =>
      vi.waitFor(async () => {
        if (!(await phone.text()).includes(text)) throw await wanted(text)
      }, patience),

    /** Taps what bears this name, once it has stood still for as long as a member needs to see it. */
    async tap(name: string) {
      const place = await vi.waitFor(async () => {
        const seen = await phone.run(placeOf, name)
        await wait(700)
        const now = await phone.run(placeOf, name)
        if (!seen || seen.x !== now?.x || seen.y !== now.y) throw await wanted(name)
        return now
      }, patience)
      const finger = [
        { type: 'pointerMove', duration: 0, ...place },
        { type: 'pointerDown', button: 0 },
        { type: 'pointerUp', button: 0 },
      ]
      await act('finger', 'pointer', finger, { pointerType: 'touch' })
    },

    type: (text: string) =>
      act(
        'keys',
        'key',
        [...text].flatMap(value => [
          { type: 'keyDown', value },
          { type: 'keyUp', value },
        ]),
      ),
  }
  // What the app finds on the phone has to lie there before it starts.
  await phone.go(`${address}site/${site.name}/public/`)
  await phone.run(texts => void Object.assign(localStorage, texts), await keptTexts(site, uid))
  await phone.start()
  return phone
}
