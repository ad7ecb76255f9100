export { default as CommentArea } from './CommentArea.vue'
export { default as CommentLayers } from './CommentLayers.vue'
export { useDiscussion } from './useDiscussion'
