export { default as ShopFront } from './ShopFront.vue'
