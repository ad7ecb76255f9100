import { computed } from 'vue'
import { ratioOf } from '@/api/recordRules'
import { screenWidth } from '@/kit/device'
import type { Reading } from './reading'

const smallest = 200

/** The height of the player of a video post, in px. An upright film begins large and shrinks as the text scrolls up. */
export function useVideoHeight(post: () => Reading, scrolled: () => number) {
  const largest = computed(() => {
    const { video_url_width, video_url_height, video_cover_size = [] } = post()
    const [width, height] = video_cover_size
    const ratio = ratioOf({ width: video_url_width, height: video_url_height }) ?? ratioOf({ width, height })
    return ratio && ratio > 1 ? smallest : Math.max(smallest, (16 * (screenWidth() - 100)) / 9)
  })
  return {
    largest,
    smallest,
    height: computed(() => Math.max(smallest, largest.value - Math.max(0, scrolled()))),
  }
}
