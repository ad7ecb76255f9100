export { default as MemberPictures } from './MemberPictures.vue'
export { useBackground, useMemberCard } from './useMemberCard'
export { collected, postTabs } from './memberPosts'
export { default as PostTab } from './PostTab.vue'
