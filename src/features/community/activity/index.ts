export { enrolment, feeText, firstPlan, timeSpan } from './eventFacts'
export { openActivity } from './openActivity'
export { useEnrolButton } from './useEnrolButton'
