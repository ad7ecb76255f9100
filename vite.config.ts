import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { demoSite } from './demo/plugin.ts'
import { deployment } from './scripts/deployment.ts'
import { icons } from './scripts/icons.ts'
import { rpx } from './scripts/rpx.ts'
import { startScreen } from './scripts/startScreen.ts'

export default defineConfig({
  plugins: [vue(), icons, demoSite(), deployment, startScreen],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [rpx] } },
  server: { port: Number(process.env.PORT ?? 5173) },
  preview: { port: Number(process.env.PORT ?? 5173) },
  // No component here or in the libraries uses them.
  define: { __VUE_OPTIONS_API__: false },
  build: {
    target: 'es2022',
    // The app starts from one file: there is nothing to preload on phones that can't.
    modulePreload: { polyfill: false },
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'], priority: 1, includeDependenciesRecursively: false },
            // Small parts that most pages use come together, in place of a dozen files for each page.
            { name: 'shared', minShareCount: 12 },
          ],
        },
      },
    },
  },
})
