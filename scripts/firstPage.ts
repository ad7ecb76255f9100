import type { Plugin } from 'vite'

/** What a start needs beside the main script, by address: that has the first two pages, and links lead to the others. */
const needed: Record<string, string[]> = {
  '': [],
  'pages/index/index': [],
  'packageA/post-page/post-page': ['PostPage.vue', 'cleanHtml.ts'],
  'packageB/product/product': ['allPages.ts', 'ProductPage.vue'],
  'packageC/columnsDetails/columnsDetails': ['allPages.ts', 'CoursePage.vue'],
  other: ['allPages.ts'],
}

/**
 * Has the browser fetch these files while the main script is on its way, which would ask for them only once it runs, and
 * run the first calls as soon as their own small file is there.
 */
export const firstPage: Plugin = {
  name: 'first-page',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle, chunk: main }) {
      if (!bundle) return
      const chunks = Object.values(bundle).filter(part => part.type === 'chunk')
      const filesFor = (modules: string[]) => {
        const found = new Set(
          chunks.filter(({ moduleIds }) =>
            moduleIds.some(id => modules.some(module => id.endsWith(`/${module}`))),
          ),
        )
        for (const { imports } of found)
          for (const chunk of chunks) if (chunk !== main && imports.includes(chunk.fileName)) found.add(chunk)
        return [...found].flatMap(chunk => [chunk.fileName, ...(chunk.viteMetadata?.importedCss ?? [])])
      }
      const files = Object.entries(needed).map(([route, modules]) => [route, filesFor(modules)])
      const script = `(${ask.toString()})(${JSON.stringify(Object.fromEntries(files))})`
      const [firstCalls] = filesFor(['firstCalls.ts'])
      return [
        {
          tag: 'script',
          attrs: { type: 'module', async: true, crossorigin: true, src: `./${firstCalls}` },
          injectTo: 'head-prepend',
        },
        { tag: 'script', children: script, injectTo: 'head' },
      ]
    },
  },
}

/** Runs in the page, before anything is fetched ahead. */
function ask(files: Record<string, string[]>) {
  // iPhones remember a file that was fetched ahead in vain: the page that needs it would stay away for minutes, also
  // after a restart. Asking for the same address by `fetch` makes them forget it, even without network.
  const forget = ({ target }: Event) => {
    if (target instanceof HTMLLinkElement && target.rel.endsWith('preload'))
      fetch(target.href).catch(() => {})
  }
  addEventListener('error', forget, true)
  // The start screen comes first: a slow phone would show it later for each file.
  new PerformanceObserver((_, paint) => {
    paint.disconnect()
    const route = location.hash.slice(2).replace(/\?.*/, '')
    for (const file of files[route] ?? files.other ?? []) {
      const link = document.createElement('link')
      const isStyle = /css$/.test(file)
      link.rel = isStyle ? 'preload' : 'modulepreload'
      link.as = isStyle ? 'style' : 'script'
      link.crossOrigin = ''
      link.href = file
      document.head.appendChild(link)
    }
  }).observe({ type: 'paint', buffered: true })
}
