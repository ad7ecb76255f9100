export type { SearchTerms } from './searches'
export { default as SortArrows } from './SortArrows.vue'
export { default as SortedSearch } from './SortedSearch.vue'
