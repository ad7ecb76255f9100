import { onNetworkBack } from './network'

/**
 * Pictures that only adorn leave nothing behind when they don't come: `base.css` hides what is marked here. What tells
 * something has a text, or an outline of its own.
 */
export function markLostPictures() {
  const mark = ({ type, target }: Event) => {
    if (target instanceof HTMLImageElement) target.toggleAttribute('data-lost', type === 'error')
  }
  document.addEventListener('error', mark, true)
  document.addEventListener('load', mark, true)
}

/** Asks again for the pictures that didn't come, wherever they stand. */
export function retryPictures() {
  for (const picture of document.images)
    if (picture.complete && !picture.naturalWidth) picture.setAttribute('src', picture.src)
}

onNetworkBack(retryPictures)
