export { default as KyvCommentReplyNav } from './KyvCommentReplyNav.vue'
