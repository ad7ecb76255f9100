export { openChat } from './openChat'
export { default as QuotedPost } from './notices/QuotedPost.vue'
