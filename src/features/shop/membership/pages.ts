export default {
  'packageB/member/member-center': () => import('./MemberCentre.vue'),
  'packageB/member/buy-record': () => import('./PurchaseRecords.vue'),
  'packageB/member/member-agreement': () => import('./MemberAgreement.vue'),
  'packageB/member/rights-details': () => import('./RightDetails.vue'),
  'packageB/member/vip-more': () => import('./MemberGoods.vue'),
  'packageB/rcard/exchange': () => import('./CardRedemption.vue'),
  'packageB/rcard/record': () => import('./RedeemedCards.vue'),
}
