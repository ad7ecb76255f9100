export { default as DistributorSheet } from './DistributorSheet.vue'
export { promotionCentre, tellDisabled, useDistributor } from './useDistributor'
