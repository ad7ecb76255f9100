/** The browser fetches the font when a text first uses it, and shows that text in another one until then. */
export const addFont = (family: string, address: string) =>
  void document.fonts.add(new FontFace(family, `url("${address}")`, { display: 'swap' }))

/** What `rem` stands for in style sheets. */
export const setRootFontSize = (size: string) => void (document.documentElement.style.fontSize = size)
