export { default as PickedGoods } from './pickers/PickedGoods.vue'
export { bountyPaid } from './usePublished'
