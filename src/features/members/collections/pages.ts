/*
 * Maps the lists of collected and read things to pages that load on demand, all through
 * forMembers. Two share a title, so only the address distinguishes them.
 */
import { forMembers } from '@/kit/route'

export default forMembers({
  'packageA/ucenter-list/page-collect': {
    title: '我的收藏',
    fixed: true,
    component: () => import('./CollectionsPage.vue'),
  },
  'packageB/favorite/favorite': { title: '收藏商品', component: () => import('./CollectedGoods.vue') },
  'packageB/history/history': {
    title: '历史浏览',
    ownBar: true,
    fixed: true,
    component: () => import('./HistoryPage.vue'),
  },
  'packageC/bookShelf/myCollect': { title: '我的收藏', component: () => import('./CollectedCourses.vue') },
})
