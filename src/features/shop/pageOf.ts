import { type Component, type FunctionalComponent, h } from 'vue'
import type { ShopName } from '@/api/shops'

type Loaded<Page> = () => Promise<{ default: Page }>
type PageOfShop<Name> = new (...args: never[]) => { $props: { shop: Name } }

/** Shops share pages: each address of such a page says whose it is. */
export const pageOf =
  <Name extends ShopName>(shop: NoInfer<Name>, load: Loaded<PageOfShop<Name>>): Loaded<FunctionalComponent> =>
  async () => {
    const { default: page } = await load()
    return { default: () => h(page as Component, { shop }) }
  }
