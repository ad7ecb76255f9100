export { default as CommentArea } from './CommentArea.vue'
export { default as CommentLayers } from './CommentLayers.vue'
export { eventComments, postComments } from './commentSource'
export type { ChosenDepartment, CommentDraft } from './useCommentDraft'
export {
  type CommentTranslation,
  type CommentTranslator,
  useDiscussion,
  useSharedDiscussion,
} from './useDiscussion'
export { type CommentTarget, useSendComment } from './useSendComment'
