import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { demoSite } from './demo/plugin.ts'
import { deployment } from './scripts/deployment.ts'
import { fallbacks } from './scripts/fallbacks.ts'
import { firstPage } from './scripts/firstPage.ts'
import { icons } from './scripts/icons.ts'
import { pageSettings } from './scripts/pageSettings.ts'
import { units } from './scripts/units.ts'
import { startScreen } from './scripts/startScreen.ts'

/**
 * Each page has a file of its own, with what it alone needs. These files hold what many pages need, and whatever is
 * fetched ahead (`src/app/nextPages.ts`): only a few, however many pages there are. The first that fits takes a module.
 */
const sharedFiles = [
  // Runs while the others are still on their way.
  { name: 'ask', test: /\/firstCalls\.ts/ },
  { name: 'start', tags: ['$initial' as const], includeDependenciesRecursively: false },
  { name: 'carousel', test: /\/AdvertCarousel\.vue/ },
  // Many members come by a link to a post: its text comes first.
  { name: 'reading', test: /\/PostPage\.vue/ },
  // Comes when somebody pays or logs in.
  {
    name: 'paying',
    test: /\/@noble\/|\/(cipher|openPay|payOrder)\.ts/,
    includeDependenciesRecursively: false,
  },
  { name: 'foot', test: /\/post-page\/foot\.ts/ },
  { name: 'discussion', test: /\/post-page\/discussion\.ts/ },
  {
    name: 'next',
    test: /\/(MePage|MessagePage|MallPage|MemberCardPage|ForumHome|TopicPage|SearchPage|PhoneLogin|PublishSheet|(Follow|Forum|Topic|Live)Channel)\.vue/,
  },
  { name: 'shared', minShareCount: 8 },
  { name: 'goods', test: /\/ProductPage\.vue/ },
  { name: 'editors', test: /\/(ShortPostEditor|VideoEditor|QuestionEditor|SurveyText)\.vue/ },
]

export default defineConfig({
  // The app runs in any folder.
  base: './',
  plugins: [vue(), icons, pageSettings, demoSite(), deployment, startScreen, firstPage],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [units, fallbacks] } },
  server: { port: Number(process.env.PORT ?? 5173) },
  preview: { port: Number(process.env.PORT ?? 5173) },
  // No component here or in the libraries uses them.
  define: { __VUE_OPTIONS_API__: false },
  build: {
    target: 'es2022',
    // Phones of 2021.
    cssTarget: ['chrome92', 'safari15'],
    // The app starts from one file: there is nothing to preload on phones that can't.
    modulePreload: {
      polyfill: false,
      // The page asks for its own scripts. Links to them would come before `scripts/firstPage.ts` sees them fail.
      resolveDependencies: (_, files, { hostType }) => (hostType === 'html' ? [] : files),
    },
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: sharedFiles.map((file, place) => ({ ...file, priority: sharedFiles.length - place })),
        },
      },
    },
  },
})
