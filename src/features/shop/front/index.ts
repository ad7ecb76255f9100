export { default as NavigationGrid } from './NavigationGrid.vue'
export { default as ShopFront } from './ShopFront.vue'
export { useSectionGoods } from './useSectionGoods'
