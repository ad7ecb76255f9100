export default {
  'packageA/ranking/index': () => import('./RankingPage.vue'),
  'packageA/ranking/forum': () => import('./HotPage.vue'),
  'packageA/ranking/topic': () => import('./HotTopicsPage.vue'),
  'packageA/ranking/popular': () => import('./PopularPage.vue'),
  'packageA/ranking/search': () => import('./HotWordsPage.vue'),
  'packageA/ranking/score': () => import('./ScorePage.vue'),
  'packageA/ranking/sign': () => import('./SignPage.vue'),
}
