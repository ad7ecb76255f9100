import { moving, publicFile } from '../pictures'
import { addressOf } from './draft'
import type { Photo } from './records'

/** A video with that cover. */
export const video = (cover: Photo, film = cover.height > cover.width ? 'upright' : 'wide') => ({
  video_id: `demo-${cover.subject}-${cover.number}`,
  video_url: publicFile(`video/${film}.mp4`),
  video_url_time: 10,
  video_cover: addressOf(cover),
  video_cover_pu: addressOf(cover),
  animated_cover: moving(addressOf(cover)),
  video_cover_size: [cover.width, cover.height] as [number, number],
  video_cover_pu_size: [cover.width, cover.height] as [number, number],
  video_url_width: cover.width,
  video_url_height: cover.height,
})
