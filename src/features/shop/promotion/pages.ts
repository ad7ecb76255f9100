import { forMembers, pagesWith, type PageTable } from '@/kit/route'

const red = { barColor: '#f70404', titleColor: '#fff', accent: '#f70404' }
const forSellers = pagesWith({ ...red, forMembers: true })
const text = () => import('./PromotionText.vue')

export default {
  'packageB/promotion-center/promotion-protocol': { title: '用户分销协议', component: text },
  'packageB/promotion-center/income-statement': { title: '收益说明', ...red, component: text },
  'packageB/promotion-center/cash-out-statement': { title: '提现规则', ...red, component: text },
  'packageB/promotion-center/cash-success': {
    title: '提现',
    ...red,
    component: () => import('./CashOutDone.vue'),
  },
  ...forSellers({
    'packageB/promotion-center/index': { title: '推广中心', component: () => import('./PromotionHome.vue') },
    'packageB/promotion-center/my-profit': { title: '我的收益', component: () => import('./IncomePage.vue') },
    'packageB/promotion-center/my-team': {
      title: '我的团队',
      fixed: true,
      component: () => import('./TeamPage.vue'),
    },
    'packageB/promotion-center/cash-out': { title: '立即提现', component: () => import('./CashOutPage.vue') },
    'packageB/promotion-center/cash-record': {
      title: '提现记录',
      component: () => import('./CashOutRecords.vue'),
    },
    'packageB/promotion-center/order-detail': {
      title: '订单明细',
      fixed: true,
      component: () => import('./PromotionOrdersPage.vue'),
    },
    'packageB/promotion-center/search-order-detail': {
      title: '搜索',
      component: () => import('./PromotionOrderSearch.vue'),
    },
    'packageB/promotion-center/invite-poster': {
      title: '推广海报',
      component: () => import('./InvitationPosters.vue'),
    },
  }),
  ...forMembers({
    'packageB/promotion-center/reward-friend': {
      title: '邀请好友',
      component: () => import('./InvitationPage.vue'),
    },
    'packageB/promotion-center/reward-poster': {
      title: '邀请好友',
      component: () => import('./InvitationPosters.vue'),
    },
    'packageB/promotion-center/reward-record': {
      title: '邀请记录',
      component: () => import('./InvitedMembers.vue'),
    },
  }),
} satisfies PageTable
