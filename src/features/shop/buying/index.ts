export { default as PlanChoice } from './PlanChoice.vue'
export { default as SpecificationSheet } from './SpecificationSheet.vue'
export { useBuyNow } from './useBuyNow'
export { type Specification, useSpecification } from './useSpecification'
