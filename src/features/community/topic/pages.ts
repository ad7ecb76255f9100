export default {
  'packageA/topic/topic-class': () => import('./TopicClasses.vue'),
  'packageA/topic/topic-detail': () => import('./TopicPage.vue'),
  'packageA/topic/my-topic': () => import('./MyTopics.vue'),
}
