/** How a page looks, and who may come in. */
export interface PageSettings {
  /** Empty: the page sets one at run time, or shows none. */
  title: string
  /** The page draws its own bar. */
  ownBar?: boolean
  /** See `forMembers`. */
  forMembers?: boolean
  /** Guests who buy without a login, as they may on an iPhone, come in all the same. */
  forBuyers?: boolean
  barColor?: string
  titleColor?: string
  background?: string
  /** Colour of what is chosen on the page. */
  accent?: string
  /** Lies over the page below, which stays visible. */
  overlay?: 'fade' | 'rise'
  /** Comes up from below instead of from the side. */
  rises?: boolean
  /** The page scrolls parts of itself, never as a whole. */
  fixed?: boolean
  /** Place on the tab bar. */
  tab?: number
}

/**
 * The pages of a feature by their addresses. `component` has no type of its own ("void"): components use the addresses
 * of other pages, and the compiler must know all of these first.
 */
export type PageTable<Named extends string = string> = Record<Named, PageSettings & { component: () => void }>

/** Makes pages that have these settings in common. */
export const pagesWith =
  (common: Partial<PageSettings>) =>
  <Named extends string>(pages: PageTable<Named>) => {
    for (const page of Object.values<PageSettings>(pages)) Object.assign(page, common)
    return pages
  }

/** Pages for which guests are asked to log in first: each is built once they have. */
export const forMembers = pagesWith({ forMembers: true })

/** `src/app/allPages.ts` adds the addresses of all pages here. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface App {}

/** The address of a page, without a leading slash. */
export type Route = App[keyof App]

/** The address of a page, perhaps with a query. A link of the site is only a text until `isAddress` has read it. */
export type Address = `/${Route}` | `/${Route}?${string}`
