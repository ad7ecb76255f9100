/*
 * Brings the page tables of the features together twice, as types and as values. The list of type
 * imports tells the compiler which addresses exist, and the module declaration hands them to the
 * router's `App` interface. The glob gathers the tables themselves when the app is built, and they
 * are merged into one record of loaders. Neither half checks the other: a new feature's pages are
 * found by the glob at once, but its addresses compile only after it has been added to the list.
 */
import type { LoadedPages } from './pages'

/** TypeScript finds no files by itself: the addresses of these features are known, and no others compile. */
type Features = [
  typeof import('@/features/site/about/pages'),
  typeof import('@/features/site/adverts/pages'),
  typeof import('@/features/site/complaint-sample/pages'),
  typeof import('@/features/site/dev/pages'),
  typeof import('@/features/site/notice-sample/pages'),
  typeof import('@/features/site/not-found/pages'),
  typeof import('@/features/site/outer-link/pages'),
  typeof import('@/features/shop/addresses/pages'),
  typeof import('@/features/shop/boxes/pages'),
  typeof import('@/features/shop/cart/pages'),
  typeof import('@/features/shop/checkout/pages'),
  typeof import('@/features/shop/coupons/pages'),
  typeof import('@/features/shop/flash-sale/pages'),
  typeof import('@/features/shop/group-buying/pages'),
  typeof import('@/features/shop/mall/pages'),
  typeof import('@/features/shop/membership/pages'),
  typeof import('@/features/shop/orders/pages'),
  typeof import('@/features/shop/payment/pages'),
  typeof import('@/features/shop/points/pages'),
  typeof import('@/features/shop/product/pages'),
  typeof import('@/features/shop/promotion/pages'),
  typeof import('@/features/shop/reviews/pages'),
  typeof import('@/features/shop/school/pages'),
  typeof import('@/features/shop/search/pages'),
  typeof import('@/features/shop/wallet/pages'),
  typeof import('@/features/community/activity/pages'),
  typeof import('@/features/community/ai/pages'),
  typeof import('@/features/community/channel/pages'),
  typeof import('@/features/community/circle/pages'),
  typeof import('@/features/community/forum/pages'),
  typeof import('@/features/community/greetings/pages'),
  typeof import('@/features/community/home/pages'),
  typeof import('@/features/community/immersive/pages'),
  typeof import('@/features/community/live/pages'),
  typeof import('@/features/community/post-page/pages'),
  typeof import('@/features/community/post/pages'),
  typeof import('@/features/community/publishing/pages'),
  typeof import('@/features/community/questionnaire/pages'),
  typeof import('@/features/community/ranking/pages'),
  typeof import('@/features/community/search/pages'),
  typeof import('@/features/community/topic/pages'),
  typeof import('@/features/members/account/pages'),
  typeof import('@/features/members/certification/pages'),
  typeof import('@/features/members/collections/pages'),
  typeof import('@/features/members/login/pages'),
  typeof import('@/features/members/me/pages'),
  typeof import('@/features/members/messages/pages'),
  typeof import('@/features/members/moderation/pages'),
  typeof import('@/features/members/people/pages'),
  typeof import('@/features/members/profile/pages'),
  typeof import('@/features/members/recommended/pages'),
  typeof import('@/features/members/settings/pages'),
  typeof import('@/features/members/sign-in/pages'),
]
/**
 * The condition is true for any table and is there to make the type go through a union member by
 * member. For `{ a: 1 } | { b: 1 }` it gives `'a' | 'b'`, while a plain `keyof` gives only the
 * keys that all members share, here none.
 */
type AddressesOf<Table> = Table extends unknown ? keyof Table & string : never

declare module '@/kit/route' {
  interface App {
    /**
     * Looks up the default export of each listed module, so a feature's `pages` file has to export
     * its table as default.
     */
    features: AddressesOf<Features[number]['default']>
  }
}

/** The pages of each feature. */
export const tables = Object.values(
  import.meta.glob<LoadedPages>('@/features/*/*/pages.ts', { eager: true, import: 'default' }),
)
/**
 * Merges into a new object, which leaves the single tables unchanged. If two features claim the
 * same address, the later table wins without an error.
 */
export const loaders: LoadedPages = Object.assign({}, ...tables)
