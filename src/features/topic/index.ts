export { default as TopicRow } from './TopicRow.vue'
export { showTopics, useTopicFollow } from './useTopicFollow'
