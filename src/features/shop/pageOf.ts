import { type Component, type FunctionalComponent, h } from 'vue'
import type { ShopName } from '@/api/shops'

type PageOfShop<Name> = new (...args: never[]) => { $props: { shop: Name } }

/** For a page that several shops share: loads it, and tells it the shop. Each shop has its own address for it. */
export async function pageOf<Name extends ShopName>(
  shop: NoInfer<Name>,
  loading: Promise<{ default: PageOfShop<Name> }>,
): Promise<{ default: FunctionalComponent }> {
  const { default: page } = await loading
  return { default: () => h(page as Component, { shop }) }
}

export const orderBar = { barColor: '#e93323', titleColor: '#fff' }
