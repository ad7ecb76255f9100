/*
 * Builds standalone SVG pictures out of text and plain shapes, such as avatars, badges, titles and
 * certificates. `words` centres and escapes a text, the helpers of brush.ts draw the shapes, and
 * `svg` wraps both in a canvas whose units match its width and height. Photo avatars and banners
 * go through `scene` instead, which brings its own wrapper, and the logo is read from disk. No
 * state is kept between calls.
 */
import { readFileSync } from 'node:fs'
import type { Subject } from '../pictures'
import { box, circle, line, pick, randomFrom, shape, times } from './brush'
import { scene } from './scene'

/**
 * Names and titles may hold characters that would break the markup: "&" becomes "&#38;". A single
 * pass handles all five, so the "&" of a new entity isn't escaped again.
 */
const escape = (text: string) => text.replace(/[&<>"']/g, letter => `&#${letter.charCodeAt(0)};`)

/**
 * With the anchor in the middle, the x given to `words` is the centre of the text, not its start.
 */
const font = 'font-family="PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif" text-anchor="middle"'

/**
 * `y` is the baseline, so callers place it below the centre they want. Only `text` is escaped;
 * `fill` and `more` go into the tag as they are.
 */
const words = (x: number, y: number, size: number, text: string, fill = '#fff', more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${fill}" ${font} ${more}>${escape(text)}</text>`

const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`

const colours = [
  '#e57f5c',
  '#5c9a7c',
  '#5b86c4',
  '#c98fb3',
  '#d9a441',
  '#6f7fb8',
  '#4fa3a5',
  '#b5735c',
] as const
const favourites: readonly Subject[] = [
  'bread',
  'dog',
  'flowers',
  'mountains',
  'sea',
  'night',
  'coffee',
  'sky',
  'cat',
  'forest',
]

/** A member's avatar: for some a photo of something they like, for others the end of their name. */
export function avatar(name: string) {
  // Seeded by the name alone, so a member keeps the same avatar everywhere. The first number
  // chooses between photo and letters, the second the subject or the colour.
  const random = randomFrom(name)
  if (random() < 0.55) return scene(pick(random, favourites), name.length + name.charCodeAt(0), 256, 256)
  // Names of plain Latin letters, digits, underscores and spaces give their first character:
  // "anna" becomes "A". Others give their last two, which are set smaller and a little higher to
  // fit.
  const short = /^[\w ]+$/.test(name) ? name.charAt(0).toUpperCase() : name.slice(-2)
  return svg(
    256,
    256,
    `<rect width="256" height="256" fill="${pick(random, colours)}"/>${words(128, short.length > 1 ? 164 : 172, short.length > 1 ? 96 : 124, short)}`,
  )
}

export const nobody = () =>
  svg(
    256,
    256,
    `<rect width="256" height="256" fill="#e9ebef"/>${circle(128, 104, 46, '#b9bfc9')}${shape('M38 256c0-66 40-96 90-96s90 30 90 96z', '#b9bfc9')}`,
  )

export function badge(text: string) {
  // Just "LV" with digits after it counts as a level; any other text leaves this undefined and
  // gets the orange.
  const level = /^LV(\d+)$/.exec(text)?.[1]
  // A colour lasts for four levels, and the last one for all from 12 up: LV9 gives floor(9 / 4) =
  // 2, the third colour. "0" is a string that isn't empty, so LV0 counts as a level, too.
  const colour = !level
    ? '#ff8a3d'
    : ['#8fb8a0', '#5ba0d0', '#8a7fd6', '#e59a3c'][Math.min(3, Math.floor(Number(level) / 4))]
  // "LV9" fits as it is, but "LV12" has four characters and is pressed into 50 of the 60 units.
  const squeeze = text.length > 3 ? 'textLength="50" lengthAdjust="spacingAndGlyphs"' : ''
  return svg(
    60,
    32,
    `${box(0, 0, 60, 32, colour ?? '', 8)}${words(30, 23, 20, text, '#fff', `font-weight="600" ${squeeze}`)}`,
  )
}

/** The words on the pictures for boards, by the names of their files. */
const titles: Record<string, string> = {
  rank: '排行榜',
  topic: '话题榜',
  'hot-search': '热搜榜',
  popularity: '人气榜',
  score: '积分榜',
  sign: '签到榜',
  'hot-comment': '热评榜',
  post: '帖子',
  video: '视频',
  dynamic: '动态',
  'real-time-info': '资讯',
  'post-hot-rank-2': '帖子热评榜',
  'video-hot-rank-2': '视频热评榜',
  'dynamic-hot-rank-2': '动态热评榜',
  'real-time-info-2': '资讯热评榜',
  'active-post': '帖子',
  'active-video': '视频',
  'active-dynamic': '动态',
  'active-new': '资讯',
  'default-all': '总榜',
  'default-week': '周榜',
  'active-all': '总榜',
  'active-week': '周榜',
  'day-sign': '今日签到',
  'continuous-sign': '连续签到',
  'total-sign': '累计签到',
  'day-sign-active': '今日签到',
  'continuous-sign-active': '连续签到',
  'total-sign-active': '累计签到',
}

/** The title of a board, or of a tab: grey, unless it is chosen. */
export function boardTitle(file: string) {
  // A file without a title makes the function return undefined instead of a picture.
  const text = titles[file]
  // The whole name has to match, so "day-sign" is grey, while "day-sign-active" and "sign" are
  // dark. The canvas gives each character 34, the font size: three make it 102 wide, with the text
  // centred at 51.
  const isPlain = /^(post|video|dynamic|real-time-info|default-\w+|\w+-sign)$/.test(file)
  return (
    text &&
    svg(
      text.length * 34,
      44,
      words(text.length * 17, 34, 34, text, isPlain ? '#8b8f98' : '#1f2329', 'font-weight="700"'),
    )
  )
}

/**
 * Looked up by the kind as it is given, so "PDF" in capitals would miss its colour and get the
 * violet of unknown kinds.
 */
const fileColours: Record<string, string> = {
  pdf: '#ee5b55',
  excel: '#30ab84',
  word: '#3277ea',
  ppt: '#f08a3c',
  zip: '#d9a441',
}

/** A sheet of paper with a folded corner that tells the kind of a file. */
export const fileKind = (kind: string) =>
  svg(
    80,
    80,
    shape(
      'M12 10a8 8 0 0 1 8-8h30l20 20v48a8 8 0 0 1-8 8H20a8 8 0 0 1-8-8z',
      fileColours[kind] ?? '#7d68e6',
    ) +
      shape('M50 2l20 20H56a6 6 0 0 1-6-6z', '#fff', 'opacity=".45"') +
      words(41, 58, kind.length > 3 ? 18 : 22, kind.toUpperCase(), '#fff', 'font-weight="700"'),
  )

export function banner(text: string, subject: Subject, number: number, width: number, height: number) {
  const upright = height > width
  // Beside the limit by height, a wide banner shrinks long texts to 86% of the width. At 1200 by
  // 400, ten characters get 64, the limit by height, but twenty get 1032 / 20 = 51.6. An upright
  // one takes 7% of the width, whatever the length.
  const size = upright ? width * 0.07 : Math.min(height * 0.16, (width * 0.86) / text.length)
  // The baseline lies 0.36 of the font size below the middle, so that the letters themselves look
  // centred. Upright banners have their words near the top.
  const [x, y] = upright ? [width / 2, height * 0.2] : [width / 2, height / 2 + size * 0.36]
  const shade = `<rect width="${width}" height="${height}" fill="#000" opacity=".16"/>`
  // White words stand out from light subjects, too.
  const edge = `paint-order="stroke" stroke="#22262c" stroke-opacity=".36" stroke-linejoin="round" stroke-width="${(size * 0.2).toFixed(1)}"`
  // `scene` puts the shade and the words behind its inner picture in the markup, so they lie on
  // top and are measured in the banner's own size, not on the canvas of 1200.
  return scene(
    subject,
    number,
    width,
    height,
    shade + words(x, y, size, text, '#fff', `font-weight="700" letter-spacing="2" ${edge}`),
  )
}

/**
 * The bars stand for lines of text, 54 apart and by turns 560 and 430 long. The frames and the
 * seal have the fill "none", so that the paper shows through.
 */
export const certificate = (title: string) =>
  svg(
    900,
    640,
    box(0, 0, 900, 640, '#fdfaf0') +
      box(24, 24, 852, 592, 'none', 0, 'stroke="#c9a24a" stroke-width="6"') +
      box(40, 40, 820, 560, 'none', 0, 'stroke="#c9a24a" stroke-width="2"') +
      words(450, 150, 46, title, '#7a3b20', 'font-weight="700"') +
      times(5, i => box(130, 220 + i * 54, i % 2 ? 430 : 560, 14, '#e3d8bd', 7)) +
      circle(700, 480, 70, 'none', 'stroke="#d9483b" stroke-width="7"') +
      words(700, 496, 42, '演示', '#d9483b', 'font-weight="700"'),
  )

/** The background of the invitation to buy a membership. */
export const goldenCard = () =>
  svg(
    1400,
    240,
    `<linearGradient id="gold" x2="1" y2=".3"><stop stop-color="#3b3733"/><stop offset="1" stop-color="#1f1c1a"/></linearGradient><rect width="1400" height="240" fill="url(#gold)"/>` +
      circle(1180, 60, 230, '#e9c48a', 'opacity=".09"') +
      circle(1300, 260, 200, '#e9c48a', 'opacity=".12"'),
  )

/** An evening sky on a strip of film, for videos without a cover. */
export const emptyFilm = () =>
  svg(
    1280,
    720,
    `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#3a4568"/><stop offset="1" stop-color="#8793b4"/></linearGradient><rect width="1280" height="720" fill="url(#sky)"/>${[36, 628].map(top => `<path d="M48 ${top + 28}h1184" stroke="#fff" stroke-opacity=".25" stroke-width="56" stroke-dasharray="64 48"/>`).join('')}`,
  )

/** The app's own logo. */
export const logo = () => readFileSync(new URL('../../src/ui/pictures/logo.svg', import.meta.url), 'utf8')

/** The picture for an empty list or, with `failed`, for one that couldn't load. */
export const nothing = (failed: boolean) =>
  svg(
    400,
    300,
    `<ellipse cx="200" cy="252" rx="140" ry="16" fill="#eef0f4"/>` +
      box(112, 92, 176, 152, '#f7f8fa', 16, 'stroke="#dfe3ea" stroke-width="5"') +
      box(138, 124, 84, 12, '#dfe3ea', 6) +
      box(138, 150, 124, 12, '#e9ecf1', 6) +
      box(138, 176, 104, 12, '#e9ecf1', 6) +
      (failed
        ? circle(282, 216, 34, '#ffb199') + line('M270 204l24 24M294 204l-24 24', '#fff', 8)
        : circle(282, 212, 30, '#fff', 'stroke="#b9c4d6" stroke-width="9"') +
          line('M304 234l24 24', '#b9c4d6', 12)) +
      circle(92, 84, 9, '#d7e6f7') +
      circle(322, 70, 14, '#e4eefb') +
      circle(300, 110, 6, '#d7e6f7'),
  )

/** A round tile with a glyph in its middle. */
export const tile = (glyph: string, from: string, to: string) =>
  svg(
    128,
    128,
    `<linearGradient id="tile" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient><circle cx="64" cy="64" r="64" fill="url(#tile)"/>${glyph}`,
  )

/** Pale rings, to be put on a coloured ground. */
export const rings = () =>
  svg(
    240,
    240,
    [118, 84, 50].map(r => `<circle cx="120" cy="120" r="${r}" fill="#fff" fill-opacity="0.08"/>`).join(''),
  )
