import { isIos } from './device'

/**
 * Keeps iPhones from enlarging the whole page when a field with small text gets the focus. Members can still enlarge
 * the page with two fingers; on Android this would forbid it.
 */
export function keepScale() {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]')
  if (viewport && isIos) viewport.content += ', maximum-scale=1'
}

/** The browser fetches the font when a text first uses it, and shows that text in another one until then. */
export const addFont = (family: string, address: string) =>
  void document.fonts.add(new FontFace(family, `url("${address}")`, { display: 'swap' }))

/** What `rem` stands for in style sheets. */
export const setRootFontSize = (size: string) => void (document.documentElement.style.fontSize = size)
