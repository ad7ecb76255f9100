import type { PageTable } from '@/kit/route'

export default {
  'packageB/bastList/bastList': { title: '精品推荐', component: () => import('./RecommendedGoods.vue') },
  'pages/mix-mall/index/index': {
    title: '商城',
    tab: 1,
    ownBar: true,
    fixed: true,
    component: () => import('./MallPage.vue'),
  },
} satisfies PageTable
