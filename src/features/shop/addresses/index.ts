export { default as AddressBlock } from './AddressBlock.vue'
export { useShippingAddress } from './useShippingAddress'
