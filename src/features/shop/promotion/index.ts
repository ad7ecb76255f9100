export { default as DistributorSheet } from './DistributorSheet.vue'
export { promotionCentre, useDistributor } from './useDistributor'
