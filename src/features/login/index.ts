export { askApp } from './askApp'
export { default as ProcessingText } from './ProcessingText.vue'
export { useLoginAttempt } from './useLoginAttempt'
export { makeRoomFor } from './useOutsideEntry'
