import type { Plugin } from 'vite'

/** A browser shows what stands before a style sheet while it waits for that: here the start screen. */
export const startScreen: Plugin = {
  name: 'start-screen',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const styles = /\s*<link rel="stylesheet"[^>]*>/g
      // The app starts without them: once they got lost, they are asked for again until they are there.
      const again = 'onerror="setTimeout(() => this.replaceWith(this.cloneNode()), 1000)"'
      const last = html.match(styles)?.join('').replaceAll('<link', `<link ${again}`) ?? ''
      return html.replace(styles, '').replace('</body>', `${last}\n  </body>`)
    },
  },
  /** The styles of a page come after those that all pages share, as they do in development: the last one holds. */
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler: code => code.replace('document.head.appendChild', 'document.body.appendChild'),
  },
}
