import { execFileSync, spawnSync } from 'node:child_process'
import { pathToFileURL } from 'node:url'

const find = (program: string) =>
  spawnSync('which', [program], { encoding: 'utf8' }).stdout?.trim() || undefined

/**
 * The browser for tests and pictures: `CHROMIUM`, or Debian's Chromium without a window, which nobody would see and which
 * takes half of the work. Missing elsewhere: there Playwright finds the one that it has installed itself.
 */
export const chromiumPath = () => process.env.CHROMIUM ?? find('chromium-headless-shell')

/** Why no test can open the engine of iPhones here; nothing where it can. Debian has it with a driver. */
export const lacksWebKit = () =>
  find('WebKitWebDriver') && find('Xvfb') ? undefined : 'WebKit is missing: webkit2gtk-driver and xvfb'

/** In other fonts, Chinese texts have other sizes than the tests know. Macs and Windows have one. */
const lacksFont = () =>
  process.platform === 'linux' && !spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout?.trim()

const run = (command: string, ...args: string[]) => execFileSync(command, args, { stdio: 'inherit' })
const mayInstall = process.getuid?.() === 0 && find('apt-get')
function fromDebian(...packages: string[]) {
  run('apt-get', 'update', '-qq')
  run('apt-get', 'install', '-y', '-qq', ...packages)
}

/** For what some tests need, and the others don't. */
function tryDebian(...packages: string[]) {
  try {
    if (mayInstall) fromDebian(...packages)
  } catch (problem) {
    console.error(problem)
  }
}

function install() {
  if (!chromiumPath()) {
    if (mayInstall) fromDebian('chromium-headless-shell')
    else run('npx', 'playwright', 'install', '--only-shell', 'chromium')
  }
  // `fontconfig` finds the font the next time.
  if (lacksFont()) tryDebian('fonts-noto-cjk', 'fontconfig')
  if (lacksFont())
    console.warn('A Chinese font is missing: fonts-noto-cjk and fontconfig. Some tests will fail.')
  if (lacksWebKit()) tryDebian('webkit2gtk-driver', 'xvfb')
  if (lacksWebKit()) console.warn(`${lacksWebKit()}. The tests on an iPhone's engine are left out.`)
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) install()
