export { askApp } from './askApp'
export { default as ProcessingText } from './ProcessingText.vue'
export { isWanted, logOutOther } from './useLoginAttempt'
export { groupedPhone, useNumberRegistration } from './useNumberRegistration'
