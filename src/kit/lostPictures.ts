import { onNetworkBack } from './network'

/** Asks again for the pictures that didn't come, wherever they stand. */
export function retryPictures() {
  for (const picture of document.images)
    if (picture.complete && !picture.naturalWidth) picture.setAttribute('src', picture.src)
}

onNetworkBack(retryPictures)
