import { execFileSync } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { preview } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    appAddress: string
  }
}

/** Builds the app once for all journeys and serves it with the demo site. */
export default async function serve(project: TestProject) {
  const outDir = await mkdtemp(join(tmpdir(), 'journeys-'))
  // As members get it: inside the test runner the app would be built for developers, where some faults don't show.
  const options = ['--mode', 'demo', '--outDir', outDir, '--logLevel', 'error', '--bypass-lock']
  execFileSync('npx', ['vite', 'build', ...options], {
    env: { ...process.env, NODE_ENV: 'production' },
    stdio: 'inherit',
  })
  const server = await preview({ build: { outDir }, preview: { port: 0 }, logLevel: 'error' })
  project.provide('appAddress', server.resolvedUrls?.local[0] ?? '')
  return async () => {
    await server.close()
    await rm(outDir, { recursive: true })
  }
}
