export { default as ShopFront } from './ShopFront.vue'
export { useSectionGoods } from './useSectionGoods'
