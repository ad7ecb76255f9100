import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import { chromiumPath } from './scripts/browsers.ts'

/** A busy machine takes longer than the usual second, and may stand still for some. */
const expect = { poll: { timeout: 20_000 } }

/**
 * `*.test.ts` run inside a browser, next to the code that they try. `*.journey.ts` open the built app as a
 * member does: a phone-size browser, a demo site of their own.
 */
export default defineConfig({
  test: {
    passWithNoTests: true,
    // A member who logs out ends what waits for their answers: no fault, as in the app.
    onUnhandledError: ({ name }) => name !== 'MemberGone',
    // A busy machine may take its time until the browser has come up. Only what stands here counts.
    browser: { connectTimeout: 180_000 },
    projects: [
      {
        extends: './vite.config.ts',
        // A library that is first found while the tests run would make the browser load everything anew.
        optimizeDeps: { noDiscovery: true, include: ['vue', 'pinia', 'cropperjs', 'vod-js-sdk-v6'] },
        test: {
          name: 'unit',
          expect,
          include: ['src/**/*.test.ts'],
          setupFiles: 'test/ownSite.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            viewport: { width: 390, height: 844 },
            provider: playwright({ launchOptions: { executablePath: chromiumPath() } }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      { test: { name: 'demo', include: ['{demo,scripts,test}/**/*.test.ts'], testTimeout: 60_000 } },
      {
        test: {
          name: 'journeys',
          expect,
          include: ['src/**/*.journey.ts'],
          // Each has a browser of its own: they come after the others, and leave a core for the server.
          sequence: { groupOrder: 1 },
          maxWorkers: '85%',
          globalSetup: 'test/serve.ts',
          testTimeout: 120_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
})
