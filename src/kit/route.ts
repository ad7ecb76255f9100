export interface BarButton {
  /** Glyph of the icon set, or a text. */
  icon?: string
  text?: string
  label?: string
  badge?: string
}

export interface RouteSettings {
  /** Missing: "未知". Empty: the page sets one at run time, or shows none. */
  title?: string
  /** The page draws its own bar. */
  ownBar?: boolean
  /** Guests are asked to log in; the page is built for whoever has. */
  forMembers?: boolean
  /** Guests who buy without a login come in all the same. */
  forBuyers?: boolean
  barColor?: string
  titleColor?: string
  background?: string
  /** Of what is chosen on it. */
  accent?: string
  buttons?: BarButton[]
  pullDown?: boolean
  /** Lies over the page below, which stays visible. */
  overlay?: 'fade' | 'rise'
  /** Comes up from below instead of from the side. */
  rises?: boolean
  /** The page scrolls parts of itself, never as a whole. */
  fixed?: boolean
  /** Place on the tab bar. */
  tab?: number
}

export type RouteTable = Record<string, RouteSettings>
