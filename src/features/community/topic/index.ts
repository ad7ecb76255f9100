export { default as TopicRow } from './TopicRow.vue'
