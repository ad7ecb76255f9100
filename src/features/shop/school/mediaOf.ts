import type { LessonContent } from '@/api/school'
import { fileAddress } from '@/api/settings'

/** The address of a recording or film, and its cover. */
export function mediaOf({ media_url, info, video_cover, image, img }: LessonContent) {
  const cover = typeof video_cover === 'object' ? video_cover.cover_cos_url : video_cover
  return { address: fileAddress(media_url || info), cover: fileAddress(cover || image || img) }
}
