import { execFileSync, spawnSync } from 'node:child_process'
import { pathToFileURL } from 'node:url'

const find = (program: string) =>
  spawnSync('which', [program], { encoding: 'utf8' }).stdout?.trim() || undefined

/**
 * The browser for tests and pictures: `CHROMIUM`, or Debian's Chromium without a window, which nobody would see and which
 * takes half of the work. Missing elsewhere: there Playwright finds the one that it has installed itself.
 */
export const chromiumPath = () => process.env.CHROMIUM ?? find('chromium-headless-shell')

function install() {
  const run = (command: string, ...args: string[]) => execFileSync(command, args, { stdio: 'inherit' })
  if (process.getuid?.() === 0 && find('apt-get')) {
    run('apt-get', 'update', '-qq')
    run('apt-get', 'install', '-y', '-qq', 'chromium-headless-shell', 'fonts-noto-cjk')
  } else run('npx', 'playwright', 'install', '--only-shell', 'chromium')
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href && !chromiumPath()) install()
