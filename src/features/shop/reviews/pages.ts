import { forMembers, type PageTable } from '@/kit/route'
import { pageOf } from '../pageOf'

export default {
  'packageB/evaluate/list': { title: '评价', component: () => pageOf('mall', import('./GoodsReviews.vue')) },
  'packageC/columnsEvaluate/list': {
    title: '评价',
    component: () => pageOf('school', import('./GoodsReviews.vue')),
  },
  ...forMembers({
    'packageB/evaluate/add': { title: '评价', component: () => pageOf('mall', import('./ReviewPage.vue')) },
    'packageC/columnsEvaluate/add': {
      title: '评价',
      component: () => pageOf('school', import('./ReviewPage.vue')),
    },
  }),
} satisfies PageTable
