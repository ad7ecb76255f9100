export { default as MemberPage } from './MemberPage.vue'
export { useMemberCard } from './useMemberCard'
