import { randomUUID } from 'node:crypto'
import { publicFile } from './pictures'
import type { Site } from './site'

/** Not SVG: it may carry scripts. Base64 texts of a kind start alike. */
const kinds = [
  { type: 'image/jpeg', ending: 'jpg', start: '/9j/' },
  { type: 'image/png', ending: 'png', start: 'iVBOR' },
  { type: 'image/gif', ending: 'gif', start: 'R0lG' },
  { type: 'image/webp', ending: 'webp', start: 'UklG' },
]

/** Takes a file, or its content as Base64; gives nothing for what isn't a picture. */
export function keepPicture({ uploads }: Site, given: unknown) {
  const text = typeof given === 'string' ? given.replace(/^data:.*?,/, '') : ''
  const kind = kinds.find(({ type, start }) =>
    given instanceof File ? given.type === type : text.startsWith(start),
  )
  if (!kind) return
  const name = `${randomUUID()}.${kind.ending}`
  const file = given instanceof File ? given : new Blob([Buffer.from(text, 'base64')], { type: kind.type })
  uploads.set(name, file)
  return { path: `/public/member/${name}`, url: publicFile(`member/${name}`) }
}
