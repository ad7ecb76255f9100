/** A placeholder for the site's own address, which is filled in as an answer leaves. */
export const siteAddress = 'site://'

/** A placeholder for the address of the app. */
export const appAddress = 'app://'

/** A link that opens a page of the app: `appPage('packageA/post-page/post-page?id=1')`. */
export const appPage = (route: string) => `${appAddress}#/${route}`

/** Address of a file of this site, as answers carry it. */
export const publicFile = (path: string) => `${siteAddress}public/${path}`

export const subjects = [
  'sky',
  'street',
  'mountains',
  'lake',
  'sea',
  'city',
  'forest',
  'fields',
  'snow',
  'night',
  'road',
  'flowers',
  'balcony',
  'noodles',
  'dish',
  'bread',
  'coffee',
  'cat',
  'dog',
  'books',
  'desk',
  'wood',
  // What shops sell
  'kettle',
  'pot',
  'pan',
  'jar',
  'pouch',
  'cup',
  'gloves',
  'poles',
  'scratcher',
  'wand',
  'bookmark',
  'planter',
  'raincoat',
  'boots',
  'tote',
  'backpack',
  'hat',
  'tripod',
  'lamp',
  'blanket',
  'notebook',
  'spoon',
  'flask',
  'giftBox',
  'umbrella',
  'ticket',
  'badges',
  'strap',
  'halfGloves',
  'blade',
] as const
export type Subject = (typeof subjects)[number]

/**
 * A picture of that subject; each number is another one, and the same number in another size is a cut of the
 * same picture: `photo('lake', 1200, 800, 3)` and its thumbnail `photo('lake', 170, 170, 3)`.
 */
export const photo = (subject: Subject, width: number, height: number, number = 1) =>
  publicFile(`upload/${subject}-${number}-${width}x${height}.jpg`)

/** The same picture, moving. */
export const moving = (photo: string) => photo.replace(/\.jpg$/, '.gif')

/** The member's initial on their own colour. */
export const avatar = (name: string) => publicFile(`avatar/${encodeURIComponent(name)}.jpg`)

/** A badge with a short text, for levels and certificates: `badge('LV7')`. */
export const badge = (text: string) => publicFile(`badge/${encodeURIComponent(text)}.png`)

/** `icon('fluent--star-24-filled.png')` */
export const icon = (name: string) => publicFile(`frontend/icons/${name}`)

/** A picture of that subject with a line of text on it, for adverts. */
export const banner = (text: string, subject: Subject, width: number, height: number, number = 1) =>
  publicFile(`banner/${subject}-${number}-${width}x${height}/${encodeURIComponent(text)}.jpg`)

/** A framed document with that heading. */
export const certificate = (title: string) => publicFile(`certificate/${encodeURIComponent(title)}.jpg`)
