export { default as PlanChoice } from './PlanChoice.vue'
export { default as SpecificationSheet } from './SpecificationSheet.vue'
export { chosenGoods, useBuyNow } from './useBuyNow'
export { type Specification, useSpecification } from './useSpecification'
