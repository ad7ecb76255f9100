export { default as MemberPictures } from './MemberPictures.vue'
export { useMemberCard } from './useMemberCard'
