import { forMembers, type PageTable } from '@/kit/route'

const bills = { forMembers: true, component: () => import('./BillsPage.vue') }
const bill = { forMembers: true, component: () => import('./BillPage.vue') }

export default {
  'packageB/wallet/wallet': { title: '我的钱包', component: () => import('./WalletPage.vue') },
  'packageB/wallet/recharge': { title: '钱包充值', component: () => import('./RechargePage.vue') },
  'packageB/wallet/problem': { title: '常见问题', component: () => import('./WalletText.vue') },
  'packageB/wallet/agreement': { title: '协议', component: () => import('./WalletAgreement.vue') },
  'packageB/wallet/wallet_bill': { title: '账单明细', ...bills },
  'packageB/wallet/withdraw_record': { title: '提现记录', ...bills },
  'packageB/wallet/bill_plan': { title: '账单详情', ...bill },
  'packageB/wallet/withdraw_plan': { title: '提现进度', ...bill },
  ...forMembers({
    'packageB/wallet/config_code': { title: '支付密码', component: () => import('./CodeEntryPage.vue') },
    'packageB/wallet/enter_code': { title: '支付密码', component: () => import('./CodeAgainPage.vue') },
    'packageB/wallet/wallet_config': { title: '钱包设置', component: () => import('./WalletSettings.vue') },
    'packageB/wallet/forget_code': { title: '忘记密码', component: () => import('./ForgottenCode.vue') },
    'packageB/wallet/wallet_withdraw': { title: '提现', component: () => import('./WithdrawalPage.vue') },
  }),
} satisfies PageTable
