import { emit } from '@/store/events'
import { retryPictures } from '@/kit/lostPictures'
import { onPageHide, onPageShow } from '@/kit/page'

/** Pictures that were still to be loaded when the page was left, or that got lost, are there when the member comes back. */
export function retryPicturesOnReturn() {
  let left = false
  onPageHide(() => (left = true))
  onPageShow(() => {
    if (!left) return
    left = false
    emit('picturesWanted')
    retryPictures()
  })
}
