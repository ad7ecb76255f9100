export interface BarButton {
  /** Glyph of the icon set, or a text. */
  icon?: string
  text?: string
  label?: string
  badge?: string
}

/** How a page looks, and who may come in. */
export interface PageSettings {
  /** Empty: the page sets one at run time, or shows none. */
  title: string
  /** The page draws its own bar. */
  ownBar?: boolean
  /** Guests are asked to log in; the page is built for whoever has. */
  forMembers?: boolean
  /** Guests who buy without a login, as they may on an iPhone, come in all the same. */
  forBuyers?: boolean
  barColor?: string
  titleColor?: string
  background?: string
  /** Of what is chosen on it. */
  accent?: string
  buttons?: BarButton[]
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
 * The pages of a feature by their addresses. A component leads to others, so the compiler may look at none ("void")
 * before it knows all addresses.
 */
export type PageTable = Record<string, PageSettings & { component: () => void }>

/** The app tells the addresses of all its pages here. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface App {}

/** The address of a page, without a leading slash. */
export type Route = App[keyof App]

/** Where a member can be led. What a site or a query gives is a text until `isAddress` has read it. */
export type Address = `/${Route}` | `/${Route}?${string}`
