export { askApp } from './askApp'
export { default as ProcessingText } from './ProcessingText.vue'
export { makeRoomFor, useLoginAttempt } from './useLoginAttempt'
