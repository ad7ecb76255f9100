import { moving, publicFile } from '../pictures'
import { addressOf } from './draft'
import type { Photo } from './records'

/** A video with that cover; there is one upright and one wide film for all of them. */
export const video = (cover: Photo) => ({
  video_id: `demo-${cover.subject}-${cover.number}`,
  video_url: publicFile(`video/${cover.height > cover.width ? 'upright' : 'wide'}.mp4`),
  video_cover: addressOf(cover),
  animated_cover: moving(addressOf(cover)),
  video_cover_size: [cover.width, cover.height] as [number, number],
  video_cover_pu_size: [cover.width, cover.height] as [number, number],
  video_url_width: cover.width,
  video_url_height: cover.height,
})
