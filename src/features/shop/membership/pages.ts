import { forMembers, type PageTable } from '@/kit/route'

export default {
  'packageB/member/member-center': {
    title: '会员中心',
    ownBar: true,
    component: () => import('./MemberCentre.vue'),
  },
  'packageB/member/member-agreement': { title: '服务协议', component: () => import('./MemberAgreement.vue') },
  'packageB/member/rights-details': {
    title: '权益详情',
    ownBar: true,
    component: () => import('./RightDetails.vue'),
  },
  'packageB/member/vip-more': { title: '会员专享', component: () => import('./MemberGoods.vue') },
  ...forMembers({
    'packageB/member/buy-record': { title: '购买记录', component: () => import('./PurchaseRecords.vue') },
    'packageB/rcard/exchange': { title: '卡号兑换', component: () => import('./CardRedemption.vue') },
    'packageB/rcard/record': { title: '兑换记录', component: () => import('./RedeemedCards.vue') },
  }),
} satisfies PageTable
