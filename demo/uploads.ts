import { randomUUID } from 'node:crypto'
import type { Attachment } from '@/api/records'
import { publicFile } from './pictures'
import { perSite, type Site } from './site'

/** By their names. */
export const uploadsOf = perSite(() => new Map<string, Blob>())

/** Attachments that members have sent. */
export const sentFiles = perSite(() => [] as Attachment[])

/** Not SVG: it may carry scripts. Base64 texts of a kind start alike. */
const kinds = [
  { type: 'image/jpeg', ending: 'jpg', start: '/9j/' },
  { type: 'image/png', ending: 'png', start: 'iVBOR' },
  { type: 'image/gif', ending: 'gif', start: 'R0lG' },
  { type: 'image/webp', ending: 'webp', start: 'UklG' },
]

/** Takes a file, or its content as Base64; gives nothing for what isn't a picture. */
export function keepPicture(site: Site, given: unknown) {
  const text = typeof given === 'string' ? given.replace(/^data:.*?,/, '') : ''
  const kind = kinds.find(({ type, start }) =>
    given instanceof File ? given.type === type : text.startsWith(start),
  )
  if (!kind) return
  const name = `${randomUUID()}.${kind.ending}`
  const file = given instanceof File ? given : new Blob([Buffer.from(text, 'base64')], { type: kind.type })
  uploadsOf(site).set(name, file)
  return { path: `/public/member/${name}`, url: publicFile(`member/${name}`) }
}

/** Takes a file of any kind, and gives its address; nothing when there is none. */
export function keepFile(site: Site, file: unknown) {
  if (!(file instanceof File)) return
  const name = `${randomUUID()}.${file.name.split('.').at(-1)}`
  // What a member has sent is never opened as a page of the site.
  const isHarmless = /^(audio|video)\//.test(file.type)
  uploadsOf(site).set(name, isHarmless ? file : new Blob([file], { type: 'application/octet-stream' }))
  return { url: publicFile(`member/${name}`), name: file.name, size: file.size }
}
