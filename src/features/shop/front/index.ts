export { default as ShopFront } from './ShopFront.vue'
export { default as SectionGoods } from './SectionGoods.vue'
