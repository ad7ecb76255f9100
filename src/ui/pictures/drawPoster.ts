import encodeQR from 'qr'
import { jpegOf, loadPicture, newCanvas } from '@/kit/canvas'
import { useInit } from '@/store/init'
import { croppedAddress, pictureAddress } from './picture'

interface Box {
  x: number
  y: number
  width: number
  height: number
  radius?: number
}

type PosterPart =
  /** The first of these pictures that can be read, cut to fill its box. Without any, the part is left out. */
  | ({ pictures: (string | undefined)[] } & Box)
  | ({ fill: string } & Box)
  | { qr: string; x: number; y: number; size: number }
  | {
      text: string
      x: number
      y: number
      width: number
      size: number
      /** The most lines: a longer text ends with "…". */
      lines?: number
      color?: string
      bold?: boolean
      struck?: boolean
      centered?: boolean
    }

/** Places count from the row's top left corner. */
export interface PosterRow {
  /** As high as its parts reach, when left out. */
  height?: number
  parts: PosterPart[]
}

/** Rows below each other; sizes in rpx. */
export interface PosterLayout {
  width: number
  rows: PosterRow[]
}

const lineHeight = 1.5
/** Pixels for each rpx: enough for any phone, and for a small print. */
const scale = 2

/** The pieces that no line break may cut: Latin words, and characters with the marks that belong to them. */
const pieces =
  /[\w'’.,:/-]+[\p{Pe}\p{Pf}，。！？；：、…]*|\s+|[\p{Ps}\p{Pi}]*.[\p{Pe}\p{Pf}，。！？；：、…]*/gu

/** Lines of a text: words stay whole where they fit, Chinese breaks anywhere. */
export function breakLines(text: string, width: number, most: number, measure: (text: string) => number) {
  const lines: string[] = []
  let line = ''
  for (const word of text.trim().match(pieces) ?? []) {
    // A word that is longer than a line breaks like everything else.
    for (const piece of measure(word) > width ? word : [word]) {
      if (!line || measure(line + piece) <= width) line += line ? piece : piece.trimStart()
      else {
        lines.push(line.trimEnd())
        line = piece.trimStart()
      }
    }
  }
  if (line) lines.push(line.trimEnd())
  if (lines.length <= most) return lines

  let last = lines[most - 1] ?? ''
  while (last && measure(`${last}…`) > width) last = [...last].slice(0, -1).join('')
  return [...lines.slice(0, most - 1), `${last}…`]
}

/** The first picture that can be read, in the size that is drawn. */
async function firstPicture({ pictures, width, height }: Extract<PosterPart, { pictures: unknown }>) {
  const { config } = useInit()
  for (const src of pictures) {
    const address = pictureAddress(src)
    const picture =
      address && (await loadPicture(croppedAddress(address, width * scale, height * scale, config)))
    if (picture) return picture
  }
}

/** Draws a poster and gives its address. */
export async function drawPoster({ width, rows }: PosterLayout): Promise<string> {
  const parts = rows.flatMap(({ parts }) => parts)
  const pictures = new Map(
    await Promise.all(
      parts.map(async part => [part, 'pictures' in part && (await firstPicture(part))] as const),
    ),
  )
  const { canvas, pen } = newCanvas()

  const fontOf = ({ size, bold }: { size: number; bold?: boolean }) =>
    `${bold ? 600 : 400} ${size}px PuHui, system-ui, 'PingFang SC', 'Noto Sans CJK SC', sans-serif`
  const linesOf = (part: Extract<PosterPart, { text: string }>) => {
    pen.font = fontOf(part)
    return breakLines(part.text, part.width, part.lines ?? 1, text => pen.measureText(text).width)
  }
  const bottomOf = (part: PosterPart) => {
    if ('text' in part) return part.y + linesOf(part).length * part.size * lineHeight
    return part.y + ('qr' in part ? part.size : part.height)
  }
  const heights = rows.map(({ height, parts }) => height ?? Math.max(0, ...parts.map(bottomOf)))

  canvas.width = width * scale
  canvas.height = heights.reduce((sum, height) => sum + height, 0) * scale
  pen.scale(scale, scale)
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.textBaseline = 'middle'

  function draw(part: PosterPart) {
    if ('text' in part) {
      pen.fillStyle = part.color ?? '#1a1a1a'
      pen.textAlign = part.centered ? 'center' : 'left'
      const x = part.x + (part.centered ? part.width / 2 : 0)
      for (const [index, line] of linesOf(part).entries()) {
        const y = part.y + (index + 0.5) * part.size * lineHeight
        pen.fillText(line, x, y)
        if (part.struck) pen.fillRect(x, y, pen.measureText(line).width, 2)
      }
    } else if ('qr' in part) {
      const squares = encodeQR(part.qr, 'raw', { border: 1 })
      const side = part.size / squares.length
      pen.fillStyle = '#000'
      for (const [y, row] of squares.entries())
        for (const [x, dark] of row.entries())
          // A little larger, so that no light shines between neighbours.
          if (dark) pen.fillRect(part.x + x * side, part.y + y * side, side + 0.2, side + 0.2)
    } else {
      pen.save()
      pen.beginPath()
      pen.roundRect(part.x, part.y, part.width, part.height, part.radius ?? 0)
      pen.clip()
      const picture = pictures.get(part)
      if (picture) {
        const zoom = Math.max(part.width / picture.width, part.height / picture.height)
        const [w, h] = [picture.width * zoom, picture.height * zoom]
        pen.drawImage(picture, part.x + (part.width - w) / 2, part.y + (part.height - h) / 2, w, h)
      } else if ('fill' in part) {
        pen.fillStyle = part.fill
        pen.fillRect(part.x, part.y, part.width, part.height)
      }
      pen.restore()
    }
  }
  for (const [index, { parts }] of rows.entries()) {
    parts.forEach(draw)
    pen.translate(0, heights[index] ?? 0)
  }
  return jpegOf(canvas)
}
