import { chooseImages, chooseVideo } from '@/kit/media'
import { toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'

const megabyte = 1_048_576

/** Picks the pictures that the next short post begins with. False: the member has picked none. */
export async function pickPictures() {
  const images = await chooseImages()
  if (images.length) useStore().publishImages = images
  return images.length > 0
}

/** Picks the video that the next editor of videos begins with. */
export async function pickVideo() {
  const video = await chooseVideo()
  if (!video) return false
  const limit = Number(useInit().config.video_size)
  if (limit && video.size > limit * megabyte) {
    toast('视频文件过大，无法上传')
    return false
  }
  useStore().publishVideo = video
  return true
}
