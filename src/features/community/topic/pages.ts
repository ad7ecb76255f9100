/*
 * Describes the topic pages, each loaded only when asked for. The list of the member's own topics
 * is wrapped in `forMembers`, unlike the other two.
 */
import { forMembers, type PageTable } from '@/kit/route'

export default {
  'packageA/topic/topic-class': {
    title: '话题分类',
    barColor: '#f7f8fa',
    fixed: true,
    component: () => import('./TopicClasses.vue'),
  },
  'packageA/topic/topic-detail': {
    title: '话题主页',
    ownBar: true,
    fixed: true,
    component: () => import('./TopicPage.vue'),
  },
  ...forMembers({
    'packageA/topic/my-topic': { title: '我的话题', fixed: true, component: () => import('./MyTopics.vue') },
  }),
} satisfies PageTable
