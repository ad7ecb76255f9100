/*
 * Maps the addresses of the settings pages to their titles and components, which are imported only
 * when they are asked for. The blocked members and the drafts go through `forMembers` before they
 * join the table.
 */
import { forMembers, type PageTable } from '@/kit/route'

/**
 * `satisfies` checks the entries without widening their type to `PageTable`.
 */
export default {
  'packageA/set/set': { title: '设置', component: () => import('./SettingsPage.vue') },
  'packageA/set/fontsize': { title: '字体设置', component: () => import('./FontSizePage.vue') },
  'packageA/set/contact': { title: '联系客服', component: () => import('./ContactPage.vue') },
  'packageA/conceal/conceal': { title: '隐私', component: () => import('./PrivacyPage.vue') },
  'packageA/article/article': { title: '', component: () => import('./RulesPage.vue') },
  'packageA/post-page/integral-reason': {
    title: '积分奖励规则',
    component: () => import('./RewardRules.vue'),
  },
  ...forMembers({
    'packageA/conceal/blacklist/blacklist': {
      title: '黑名单',
      component: () => import('./BlockedMembers.vue'),
    },
    'packageB/draft/draft': { title: '草稿箱', fixed: true, component: () => import('./DraftsPage.vue') },
  }),
} satisfies PageTable
