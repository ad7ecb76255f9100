import { chooseImages, chooseVideo } from '@/kit/media'
import { toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { handOver } from '@/store/opened'

const megabyte = 1_048_576

/** Picks the pictures that the next short post begins with. False: the member has picked none. */
export async function pickPictures() {
  const images = await chooseImages()
  if (images.length) handOver('picked pictures', images)
  return images.length > 0
}

/** Lets the member pick a video, and gives it when the site takes one of its size. */
export async function chooseFittingVideo() {
  const video = await chooseVideo()
  const limit = Number(useInit().config.video_size)
  if (!video || !limit || video.size <= limit * megabyte) return video
  toast('视频文件过大，无法上传')
}

/** Picks the video that the next editor of videos begins with. */
export async function pickVideo() {
  const video = await chooseFittingVideo()
  if (video) handOver('picked video', video)
  return !!video
}
