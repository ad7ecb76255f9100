export { default as MemberPage } from './MemberPage.vue'
