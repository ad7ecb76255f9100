export default {
  'packageA/set/set': () => import('./SettingsPage.vue'),
  'packageA/set/fontsize': () => import('./FontSizePage.vue'),
  'packageA/set/contact': () => import('./ContactPage.vue'),
  'packageA/conceal/conceal': () => import('./PrivacyPage.vue'),
  'packageA/conceal/blacklist/blacklist': () => import('./BlockedMembers.vue'),
  'packageA/article/article': () => import('./RulesPage.vue'),
  'packageA/post-page/integral-reason': () => import('./RewardRules.vue'),
  'packageB/draft/draft': () => import('./DraftsPage.vue'),
}
