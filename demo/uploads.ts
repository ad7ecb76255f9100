import { randomUUID } from 'node:crypto'
import type { Attachment } from '@/api/records'
import { publicFile } from './pictures'
import { pictureSize } from './pictureSize'
import { perSite, type Site } from './site'

/** Uploaded files by their names. */
export const uploadsOf = perSite(() => new Map<string, Blob>())

/** Attachments that members have sent. */
export const sentFiles = perSite(() => [] as Attachment[])

/** The kinds of pictures, with the beginning of their Base64 texts. Not SVG, which can contain scripts. */
const kinds = [
  { type: 'image/jpeg', ending: 'jpg', start: '/9j/' },
  { type: 'image/png', ending: 'png', start: 'iVBOR' },
  { type: 'image/gif', ending: 'gif', start: 'R0lG' },
  { type: 'image/webp', ending: 'webp', start: 'UklG' },
]

/** Stores a picture, which comes as a file or as Base64. Its name tells its size. Gives nothing when it isn't one. */
export async function keepPicture(site: Site, given: unknown) {
  const text = typeof given === 'string' ? given.replace(/^data:.*?,/, '') : ''
  const kind = kinds.find(({ type, start }) =>
    given instanceof File ? given.type === type : text.startsWith(start),
  )
  if (!kind) return
  const file = given instanceof File ? given : new Blob([Buffer.from(text, 'base64')], { type: kind.type })
  const size = pictureSize(Buffer.from(await file.arrayBuffer()))
  const name = `${[randomUUID(), size?.join('x')].filter(Boolean).join('-')}.${kind.ending}`
  uploadsOf(site).set(name, file)
  return { path: `/public/member/${name}`, url: publicFile(`member/${name}`) }
}

/** Stores a file of any kind and gives its address. Nothing when there is no file. */
export function keepFile(site: Site, file: unknown) {
  if (!(file instanceof File)) return
  const name = `${randomUUID()}.${file.name.split('.').at(-1)}`
  // Files from members must never open as a page of the site.
  const isHarmless = /^(audio|video)\//.test(file.type)
  uploadsOf(site).set(name, isHarmless ? file : new Blob([file], { type: 'application/octet-stream' }))
  return { url: publicFile(`member/${name}`), name: file.name, size: file.size }
}
