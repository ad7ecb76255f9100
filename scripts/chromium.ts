import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { pathToFileURL } from 'node:url'
import { chromium } from 'playwright'

const onPath = () =>
  ['chromium', 'chromium-browser', 'google-chrome']
    .map(name => spawnSync('which', [name], { encoding: 'utf8' }).stdout.trim())
    .find(Boolean)

/** A Chromium for tests and pictures: `CHROMIUM`, one on the path, or Playwright's own. */
export const chromiumPath = () =>
  process.env.CHROMIUM ??
  onPath() ??
  (existsSync(chromium.executablePath()) ? chromium.executablePath() : undefined)

function install() {
  const run = (command: string, ...args: string[]) => execFileSync(command, args, { stdio: 'inherit' })
  if (process.getuid?.() === 0 && spawnSync('which', ['apt-get']).status === 0) {
    run('apt-get', 'update', '-qq')
    run('apt-get', 'install', '-y', '-qq', 'chromium', 'fonts-noto-cjk')
  } else run('npx', 'playwright', 'install', 'chromium')
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href && !chromiumPath()) install()
