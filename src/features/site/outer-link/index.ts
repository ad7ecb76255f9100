export { outerAddress } from './outerAddress'
export { default as OutsideFrame } from './OutsideFrame.vue'
