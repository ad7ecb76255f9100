import { forMembers, type PageTable } from '@/kit/route'
import { orderBar } from '../pageOf'

export default {
  'packageD/blind-box/index': { title: '超值盲盒', component: () => import('./PrizeFront.vue') },
  'packageD/blind-box/lucky-gem': { title: '幸运夺宝', component: () => import('./PrizeFront.vue') },
  'packageD/blind-box/list': { title: '盲盒列表', fixed: true, component: () => import('./BoxesPage.vue') },
  'packageD/blind-box/detail': { title: '盲盒详情', component: () => import('./BoxPage.vue') },
  'packageD/blind-box/gem-list': {
    title: '夺宝列表',
    fixed: true,
    component: () => import('./DrawsPage.vue'),
  },
  'packageD/blind-box/gem-detail': {
    title: '夺宝详情',
    ownBar: true,
    component: () => import('./DrawPage.vue'),
  },
  'packageD/blind-box/rules': { title: '夺宝规则', component: () => import('./DrawRules.vue') },
  'packageD/blind-box/luck': { title: '今日时运', component: () => import('./LuckPage.vue') },
  ...forMembers({
    'packageD/blind-box/my-mystery': { title: '我的运气', component: () => import('./OwnPrizes.vue') },
    'packageD/blind-box/my-lucky': { title: '我的运气', component: () => import('./OwnPrizes.vue') },
    'packageD/blind-box/course-list': { title: '领取课程', component: () => import('./CourseClaim.vue') },
    'packageD/blind-box/create-order': { title: '领取商品', component: () => import('./GoodsClaim.vue') },
    'packageD/blind-box/create-luck-order': {
      title: '领取商品',
      component: () => import('./GoodsClaim.vue'),
    },
    'packageD/blind-box/order-detail': {
      title: '订单详情',
      ...orderBar,
      component: () => import('./PrizeOrderPage.vue'),
    },
    'packageD/blind-box/order-luck-detail': {
      title: '订单详情',
      ...orderBar,
      component: () => import('./PrizeOrderPage.vue'),
    },
  }),
} satisfies PageTable
