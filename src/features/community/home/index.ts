export { wantsRecommendations } from './recommendations'
export { showChannels } from './useHomeIndex'
