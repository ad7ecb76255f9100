import { onNetworkBack } from './life'

/**
 * Marks pictures that couldn't be loaded. `base.css` hides the marked ones that only adorn; those that tell something
 * have a text, or an outline of their own.
 */
export function markLostPictures() {
  const mark = ({ type, target }: Event) => {
    if (target instanceof HTMLImageElement) target.toggleAttribute('data-lost', type === 'error')
  }
  document.addEventListener('error', mark, true)
  document.addEventListener('load', mark, true)
}

/** Loads all pictures again that couldn't be loaded. */
export function retryPictures() {
  for (const picture of document.images) {
    const { src, complete, naturalWidth } = picture
    if (!src || !complete || naturalWidth) continue
    // An iPhone asks nobody for the address that the picture has already.
    picture.removeAttribute('src')
    picture.src = src
  }
}

onNetworkBack(retryPictures)
