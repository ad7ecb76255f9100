import type { Plugin } from 'vite'

/**
 * `pages.ts?settings` says all of a feature's pages but their components: the app starts with the settings of every page,
 * and the components' names alone would be an eighth of what it fetches until then.
 */
export const pageSettings: Plugin = {
  name: 'page-settings',
  enforce: 'pre',
  transform: {
    filter: { id: /\/pages\.ts\?settings$/ },
    handler: code => code.replace(/component: (\(\) => )?\w+(\(.*?\)+)?,?/g, ''),
  },
}
