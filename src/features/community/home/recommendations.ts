import { phoneItem } from '@/kit/storage'

/** Channels begin with recommended posts, unless this is false. */
export const wantsRecommendations = phoneItem<boolean>('userRecommendOpen')
