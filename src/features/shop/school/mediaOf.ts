import type { LessonRecord } from '@/api/school'
import { baseUrl } from '@/api/settings'

/** Files of the back end come as paths, those of a cloud as whole addresses. */
const whole = (path = '') =>
  !path || /^(https?:|\/\/)/.test(path) ? path : baseUrl + path.replace(/^\//, '')

/** Where a recording lies, and the picture in front of it. */
export function mediaOf({ media_url, info, video_cover, image, img }: LessonRecord) {
  const cover = typeof video_cover === 'object' ? video_cover.cover_cos_url : video_cover
  return { address: whole(media_url || info), cover: whole(cover || image || img) }
}
