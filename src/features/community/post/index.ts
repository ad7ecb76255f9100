/*
 * Brings the components, actions and rules of this folder together under one address, so that
 * importers needn't know which module holds what. The re-exported modules load along with this
 * one, while the two-column list is fetched only when it is first rendered.
 */
import { defineAsyncComponent } from 'vue'

export { default as MentionTags } from './MentionTags.vue'
export { declarationOf, hasGoods, mentionsOf } from './cardBody'
export { collectActivity } from './collectActivity'
export { collectPost } from './collectPost'
export { sharedPosts, sharedPostsBy } from './feed'
export { homeFeed } from './homeFeed'
export { default as KyvUser } from './KyvUser.vue'
export { listWords } from './listWords'
export { openPost, takeViewed, type ViewedList } from './openPost'
export { default as OrderChooser } from './OrderChooser.vue'
export { default as PostFiles } from './PostFiles.vue'
export { default as PostGoods } from './PostGoods.vue'
export { default as PostHost } from './PostHost.vue'
export { default as PostList } from './PostList.vue'
export { default as PostListItem } from './PostListItem.vue'
export { default as PostShare } from './PostShare.vue'
export { isOwn } from './management/manageMenu'
export { inviteReply, openLookSettings } from './questionPages'
export { fileIconFor } from './fileIcon'
export { getStatus } from './postStatus'
export { default as PostTag } from './PostTag.vue'
export { risesWhenPinned } from './risesWhenPinned'
export { renewShownPost, seenPost, showReplyCount } from './shownPosts'
export { usePostLike } from './usePostLike'

/** Loaded when needed, as few lists have two columns. */
export const PostColumns = defineAsyncComponent({
  loader: () => import('./PostColumns.vue'),
  // `retry` runs the loader again, and another failure comes back here, so attempts go on every
  // two seconds without a limit. Until one succeeds the component stays pending and renders
  // nothing.
  onError: (_, retry) => setTimeout(retry, 2000),
})
