export { default as CourseLists } from './CourseLists.vue'
