/** Text colours to choose from. */
export const colorData =
  '000000 808080 D24935 D39124 42AB6F 219CC4 9052B9 717071 C9C9C9 FF8A77 FDC467 7CD6A3 5BC9EA C894EA B5B5B5 E2E2E2 FEC3B9 FEE0B0 BBEACD AAE2F3 E2C7F3'
    .split(' ')
    .map(color => `#${color}`)

const channels = (hex: string) => (hex.match(/\w\w/g) ?? []).map(channel => parseInt(channel, 16)).join(', ')

/** Whether a text, with its colour as the browser writes it, has one of these. The first is the usual colour. */
export const isColor = (shown: string, color: string) =>
  shown ? shown.includes(`(${channels(color)}`) : color === colorData[0]
