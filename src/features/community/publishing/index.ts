export { default as EditorPage } from './EditorPage.vue'
export { usePublish } from './usePublish'
export { useOpenWriting, useWriting } from './useWriting'
export { bodyOf, chooseForum, emptyWriting, everybody, type Writing, writingOf } from './writing'
