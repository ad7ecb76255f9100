export { inTime, tellNoResult } from './payOrder'
export { default as PostTipPopup } from './PostTipPopup.vue'
export { untilPaid } from './untilPaid'
