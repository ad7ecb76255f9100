/*
 * Answers a request for a path below `public/`. The path is split and decoded, then `drawing`
 * picks a picture or page from its folder and file name. When that gives nothing, the members'
 * uploads, the fonts and the recordings are tried in that order, and a 404 is left if all of them
 * fail. Whatever is found becomes a Blob, so cutting out a range and slowing down a film work
 * alike for every source.
 */
import { readFile } from 'node:fs/promises'
import encodeQR from 'qr'
import { conventions } from './agreements'
import { emojiFile, iconFile } from './drawing/glyphs'
import { movingScene, scene } from './drawing/scene'
import {
  avatar,
  badge,
  banner,
  boardTitle,
  certificate,
  emptyFilm,
  fileKind,
  goldenCard,
  logo,
  nobody,
  rings,
} from './drawing/signs'
import { lineOf, overLine } from './line'
import { type Subject, subjects } from './pictures'
import type { Site } from './site'
import { uploadsOf } from './uploads'

const isSubject = (text = ''): text is Subject => subjects.some(subject => subject === text)

/** Reads "lake-3-1200x800". */
function sceneOf(text = '') {
  // Nothing has to follow the height, so "lake-3-1200x800-b" reads the same. Without a match
  // `subject` is undefined and the numbers keep their default of 1.
  const [, subject, ...numbers] = /^(\w+)-(\d+)-(\d+)x(\d+)/.exec(text) ?? []
  const [number = 1, width = 1, height = 1] = numbers.map(Number)
  return isSubject(subject) ? { subject, number, width, height } : undefined
}

/** The drawing for a path below `public/`. Only members' uploads and recordings aren't drawn. */
function drawing([folder, ...rest]: string[]) {
  const file = rest.at(-1) ?? ''
  const name = file.replace(/\.\w+$/, '')
  // A banner has its scene in the second part and its words in the file name:
  // `banner/lake-3-600x400/Hi.svg` writes "Hi" on that scene. Elsewhere the file name itself
  // describes the scene.
  const wanted = sceneOf(folder === 'banner' ? rest[0] : name)
  if (folder === 'avatar') return avatar(name)
  if (folder === 'badge') return badge(name)
  if (name === 'payImg' || name === 'postPay') return badge('付费')
  if (rest[0] === 'attachment_new') return fileKind(name)
  // On white, as the picture viewer is black.
  if (folder === 'code')
    return encodeQR(name, 'svg').replace('<path', '<path fill="#fff" d="M0 0h99v99H0Z"/><path')
  if (folder === 'certificate') return certificate(name)
  if (folder === 'page') return conventions
  if (folder === 'banner')
    return wanted && banner(name, wanted.subject, wanted.number, wanted.width, wanted.height)
  if (folder === 'upload') {
    const draw = file.endsWith('.gif') ? movingScene : scene
    // A name that describes no scene gives undefined, which sends `fileAnswer` on to the uploads.
    return wanted && draw(wanted.subject, wanted.number, wanted.width, wanted.height)
  }
  if (rest.includes('res')) return banner(`第 ${name} 签  诸事顺遂`, 'sky', 3, 600, 760)
  if (rest[0] === 'ranking') {
    if (name === 'sign-cover') return banner('每日签到', 'sky', 3, 1404, 400)
    return boardTitle(name) ?? iconFile(file)
  }
  if (rest.includes('emoji')) return emojiFile(file)
  if (name === 'logo') return logo()
  if (name === 'film') return emptyFilm()
  if (name === 'v') return goldenCard()
  if (name.startsWith('signIn-bg')) return rings()
  if (/^(head|default-avatar)$/.test(name)) return nobody()
  // Backgrounds, covers and the pictures of the slider check, which are numbered.
  if (file.endsWith('.jpg') || /^enter$|background|-bg-|(info|tip)[_-]back|default_video/.test(name))
    return scene(subjects[Number(name)] ?? 'lake', 1, 1220, 686)
  // Names that no rule above has caught end here, those of fonts and recordings too. `fileAnswer`
  // gets to its other sources only if this returns something falsy.
  return iconFile(file)
}

/**
 * Also the list of what `recording` may send: an ending that is missing here is never looked up on
 * disk.
 */
const recorded: Record<string, string> = {
  mp4: 'video/mp4',
  mp3: 'audio/mpeg',
  pdf: 'application/pdf',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
}

async function stored(path: string, type: string) {
  // Paths are relative to this module, not to the working directory. A file that can't be read
  // becomes undefined and so ends as a 404 instead of an error.
  const bytes = await readFile(new URL(path, import.meta.url)).catch(() => undefined)
  return bytes && new Blob([new Uint8Array(bytes)], { type })
}

/** The films of `media/` as `video/<name>.mp4`, the sound `audio/reading.mp3`, any attachment `file/<name>`. */
function recording([folder, file = '']: string[]) {
  const [name, ending = ''] = file.split('.')
  const type = recorded[ending]
  // Parts are decoded after the split, so one can still contain a slash. Only word characters and
  // a single dot pass, which keeps the path inside `media/`.
  if (!type || !/^\w+$/.test(file.replace('.', ''))) return
  // Every attachment with the same ending gets the same recording: `file/report.pdf` and
  // `file/plan.pdf` are both `media/file.pdf`.
  return stored(`./media/${folder === 'file' ? 'file' : name}.${ending}`, type)
}

/** Inter (SIL Open Font License 1.1) stands in for the site's own fonts. Only its Latin letters and digits are there. */
function font(file = '') {
  if (!/\.(woff2|ttf)$/.test(file)) return
  // The requested name only chooses between three weights and never becomes part of the path: a
  // name with "75" in it gets 600, one with neither mark gets 400.
  const weight = /95|You/.test(file) ? 800 : file.includes('75') ? 600 : 400
  return stored(`../node_modules/@fontsource/inter/files/inter-latin-${weight}-normal.woff2`, 'font/woff2')
}

function readable(part: string) {
  try {
    return decodeURIComponent(part)
  } catch {
    // A broken escape, such as the lone percent sign in "100%", makes decoding throw. The part is
    // then used as it came.
    return part
  }
}

/** The answer for a path below `public/`. Videos are sent in pieces (`range`). */
export async function fileAnswer(site: Site, path: string, range?: string) {
  const line = lineOf(site)
  // Pages ask for other sizes of a picture by an ending such as "_390x318m1".
  const parts = path
    .replace(/_\d+x\d+m\d$/, '')
    .split('/')
    .map(readable)
  // Paths under `member` skip the drawings, so an upload whose name looks like that of a drawing
  // is still found.
  const drawn = parts[0] === 'member' ? undefined : drawing(parts)
  const file = drawn
    ? new Blob([drawn], { type: drawn === conventions ? 'text/html;charset=utf-8' : 'image/svg+xml' })
    : (uploadsOf(site).get(parts.at(-1) ?? '') ?? (await font(parts.at(-1))) ?? (await recording(parts)))
  if (!file) return new Response('', { status: 404 })

  const headers = {
    'Content-Type': file.type,
    'Cache-Control': 'public, max-age=86400',
    'Accept-Ranges': 'bytes',
  }
  const isSlow = line.delay || line.speed
  const body = (part: Blob) => (isSlow && file.type === 'video/mp4' ? overLine(line, part) : part)
  // Only "bytes=5-9" and the open "bytes=5-" are understood. Any other form leaves `from` empty,
  // and the whole file is sent with status 200.
  const [, from = '', to = ''] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? []
  if (!from) return new Response(body(file), { headers })
  // The last byte in the header is included but `slice` stops before its end, hence the 1:
  // "bytes=0-99" cuts out 0 to 100. For a file of 50 bytes the header below then says "bytes
  // 0-49/50".
  const [start, end] = [Number(from), to ? Number(to) + 1 : file.size]
  const part = { 'Content-Range': `bytes ${start}-${Math.min(end, file.size) - 1}/${file.size}` }
  return new Response(body(file.slice(start, end)), { status: 206, headers: { ...headers, ...part } })
}
