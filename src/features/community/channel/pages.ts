export default {
  'packageA/channel/guide': () => import('./ChannelGuide.vue'),
  'packageA/channel/guide-channel': () => import('./ChannelGuide.vue'),
  'packageA/channel/index': () => import('./ChannelsPage.vue'),
  'packageA/channel/recommend': () => import('./RecommendPage.vue'),
  'packageA/channel/detail': () => import('./ChannelPage.vue'),
}
