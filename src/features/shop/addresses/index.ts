export { wholeAddress } from './addressBook'
export { default as AddressBlock } from './AddressBlock.vue'
export { default as AddressText } from './AddressText.vue'
export { useShippingAddress } from './useShippingAddress'
