import { systemName } from './device'

/**
 * An iPhone enlarges the whole page for a field whose text is small, and leaves it so. With this it doesn't, and
 * members can still enlarge it with two fingers; on Android they couldn't.
 */
export function keepScale() {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]')
  if (viewport && systemName === 'ios') viewport.content += ', maximum-scale=1'
}

/** The browser fetches the font when a text first uses it, and shows that text in another one until then. */
export const addFont = (family: string, address: string) =>
  void document.fonts.add(new FontFace(family, `url("${address}")`, { display: 'swap' }))

/** What `rem` stands for in style sheets. */
export const setRootFontSize = (size: string) => void (document.documentElement.style.fontSize = size)
