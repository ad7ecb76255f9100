export { enrolPhase, feeText, firstPlan, placeText, timeSpan, whoMayCome } from './eventFacts'
export { default as FromTo } from './FromTo.vue'
export { openActivity } from './openActivity'
export { useEnrolButton } from './useEnrolButton'
