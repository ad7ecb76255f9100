import type { HtmlTagDescriptor, Plugin, Rolldown } from 'vite'

/** Code and styles of the home tab load together with the entry, not after it. */
export const preloadHome: Plugin = {
  name: 'preload-home',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {} }) {
      const found = new Map<string, HtmlTagDescriptor>()
      const add = (chunk?: Rolldown.OutputAsset | Rolldown.OutputChunk) => {
        if (chunk?.type !== 'chunk' || html.includes(chunk.fileName) || found.has(chunk.fileName)) return
        found.set(chunk.fileName, {
          ...link({ rel: 'modulepreload', crossorigin: true, href: `/${chunk.fileName}` }),
          injectTo: 'head',
        })
        for (const style of chunk.viteMetadata?.importedCss ?? [])
          found.set(style, link({ rel: 'stylesheet', crossorigin: true, href: `/${style}` }))
        for (const file of chunk.imports) add(bundle[file])
      }
      add(Object.values(bundle).find(({ name }) => name === 'HomePage'))
      return { html: stylesLast(html), tags: [...found.values()] }
    },
  },
}

/** A browser shows what stands before a style sheet while it waits for that: here the start screen. */
function stylesLast(html: string) {
  const styles = /\s*<link rel="stylesheet"[^>]*>/g
  return html.replace(styles, '').replace('</body>', `${html.match(styles)?.join('') ?? ''}\n  </body>`)
}

const link = (attrs: HtmlTagDescriptor['attrs']): HtmlTagDescriptor => ({
  tag: 'link',
  attrs,
  injectTo: 'body',
})
