export { default as CollectedGoods } from './CollectedGoods.vue'
