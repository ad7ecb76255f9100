import type { Plugin } from 'vite'

/** A browser shows what stands before a style sheet while it waits for that: here the start screen. */
export const startScreen: Plugin = {
  name: 'start-screen',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const styles = /\s*<link rel="stylesheet"[^>]*>/g
      return html.replace(styles, '').replace('</body>', `${html.match(styles)?.join('') ?? ''}\n  </body>`)
    },
  },
}
