/** Older phones lack it. With one radius for all corners. */
CanvasRenderingContext2D.prototype.roundRect ??= function (x, y, width, height, radius) {
  const most = Math.min(Number(radius), width / 2, height / 2)
  const [right, bottom] = [x + width, y + height]
  this.moveTo(x + most, y)
  this.arcTo(right, y, right, bottom, most)
  this.arcTo(right, bottom, x, bottom, most)
  this.arcTo(x, bottom, x, y, most)
  this.arcTo(x, y, right, y, most)
  this.closePath()
}

/** Gives the local address of a picture that pages may have shown before; fails when none comes in time. */
export async function fetchPicture(address: string, patience = 60_000) {
  const signal = AbortSignal.timeout(patience)
  const fetchWith = (cache: RequestCache) => fetch(address, { cache, signal })
  // The browser may hold a copy from a page that only showed the picture: that one mustn't be read.
  const response = await fetchWith('default').catch(() => fetchWith('reload'))
  if (!response.ok) throw new Error(`No picture (${response.status})`)
  return URL.createObjectURL(await response.blob())
}

/** A picture that may be drawn and read again; nothing when its server doesn't allow that, or none comes in time. */
export async function loadPicture(address: string): Promise<HTMLImageElement | undefined> {
  let local: string | undefined
  try {
    local = await fetchPicture(address, 8000)
    const picture = Object.assign(new Image(), { src: local })
    await picture.decode()
    return picture
  } catch {
    return undefined
  } finally {
    if (local) URL.revokeObjectURL(local)
  }
}

export function newCanvas() {
  const canvas = document.createElement('canvas')
  const pen = canvas.getContext('2d')
  if (!pen) throw new Error('No memory is left for a picture')
  return { canvas, pen }
}

/** The picture on a canvas, `scale` times as large. */
export function drawnAt(picture: HTMLImageElement, scale = 1) {
  const { canvas, pen } = newCanvas()
  canvas.width = Math.round(picture.naturalWidth * scale)
  canvas.height = Math.round(picture.naturalHeight * scale)
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas
}

/** Gives a JPEG as an address that holds the whole picture: WeChat's menu can't save one that only this app can fetch. */
export function jpegOf(canvas: HTMLCanvasElement) {
  const address = canvas.toDataURL('image/jpeg', 0.92)
  if (address === 'data:,') throw new Error('No memory is left for a picture')
  return address
}
