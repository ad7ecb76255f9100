import { ratioOf } from '@/api/recordRules'
import type { Picture } from '@/api/records'
import { screenWidth } from '@/kit/device'
import { cutImage } from '@/ui/pictures/cutImage'

/** A picture with the address of its small square copy. */
export interface CardPicture extends Picture {
  image_170_170?: string
}

export const plainAddress = (address: string) => address.replace(/\?.*/, '')

/** How a short post's only picture is drawn: whole, unless it is much taller than wide. */
export function onlyPicture(picture: Picture) {
  const ratio = ratioOf(picture) ?? 1
  return {
    address: cutImage(picture.image, 'fit', (462 / 750) * screenWidth(), 0),
    ratio: Math.max(3 / 4, ratio),
    /** The card can't show all of it. */
    long: ratio < 1 / 2 || ratio > 2,
  }
}
