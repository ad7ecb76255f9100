export { outerAddress } from './outerAddress'
export { default as OutsideFrame } from './OutsideFrame.vue'
export { useOuterAddress } from './useOuterAddress'
