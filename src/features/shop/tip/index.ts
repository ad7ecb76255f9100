export { default as PostTipPopup } from './PostTipPopup.vue'
