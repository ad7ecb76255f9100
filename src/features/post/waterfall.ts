import type { PostRecord } from '@/api/records'

/** Height in rpx of what a post shows in a column 340 wide: flat pictures and tall ones are cut to size. */
export function coverHeight({ type, image, video_cover_pu_size, video_cover_size }: PostRecord) {
  if (type === 6) {
    const [width, height] = video_cover_pu_size ?? video_cover_size ?? [0, 1]
    return width / height > 4 / 3 ? 255 : 452
  }
  const [first] = image ?? []
  if (!first) return image ? 0 : 452
  const { width, height } = first
  const ratio = width && height ? width / height : 2
  if (ratio >= 4 / 3) return 255
  if (ratio <= 3 / 4) return 452
  return (Math.round(34_000 / Number(width)) / 100) * Number(height)
}
