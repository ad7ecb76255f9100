export { default as TopicRow } from './TopicRow.vue'
export { showTopics } from './useTopicFollow'
