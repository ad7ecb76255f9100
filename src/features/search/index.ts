export { default as SearchList } from './SearchList.vue'
export { default as TopSearch } from './TopSearch.vue'
export { useSearchHistory } from './useSearchHistory'
