/*
 * Lists the routes of the channel pages and loads each component only when its page is opened.
 * Both guide paths lead to ChannelGuide.vue with the same settings.
 */
import type { PageTable } from '@/kit/route'

export default {
  'packageA/channel/guide': {
    title: '引导',
    ownBar: true,
    background: '#fff',
    component: () => import('./ChannelGuide.vue'),
  },
  'packageA/channel/guide-channel': {
    title: '引导',
    ownBar: true,
    background: '#fff',
    component: () => import('./ChannelGuide.vue'),
  },
  'packageA/channel/index': {
    title: '所有频道',
    background: '#fff',
    component: () => import('./ChannelsPage.vue'),
  },
  'packageA/channel/recommend': { title: '推荐到频道', component: () => import('./RecommendPage.vue') },
  'packageA/channel/detail': { title: '', component: () => import('./ChannelPage.vue') },
} satisfies PageTable
