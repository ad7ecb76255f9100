import type { PageTable } from '@/kit/route'

const categories = { barColor: '#f7f8fa', fixed: true, component: () => import('./CategoryPage.vue') }

export default {
  'packageB/category/category': { title: '商品分类', ...categories },
  'packageC/columns/columns': { title: '专栏分类', ...categories },
  'packageB/product/list': {
    title: '',
    ownBar: true,
    barColor: '#f7f8fa',
    accent: '#ff6f2e',
    fixed: true,
    component: () => import('./ProductSearch.vue'),
  },
  'packageB/search/search': {
    title: '搜索',
    ownBar: true,
    barColor: '#f7f8fa',
    component: () => import('./ShopSearchPage.vue'),
  },
} satisfies PageTable
