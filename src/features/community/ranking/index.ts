export { default as RankSection } from './RankSection.vue'
export { default as TopicRanks } from './TopicRanks.vue'
