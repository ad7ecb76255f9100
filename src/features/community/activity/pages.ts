import { forMembers, type PageTable } from '@/kit/route'

export default {
  'packageC/activity/index': { title: '活动中心', component: () => import('./ActivityCentre.vue') },
  'packageC/activity/search': {
    title: '搜索',
    ownBar: true,
    barColor: '#f7f8fa',
    component: () => import('./ActivitySearch.vue'),
  },
  'packageC/activity/wonderfuls': { title: '精彩活动', component: () => import('./ForumHighlights.vue') },
  'packageC/activity/apply_success': { title: '提交报名', component: () => import('./EnrolledPanel.vue') },
  ...forMembers({
    'packageC/activity/apply': { title: '提交报名', component: () => import('./EnrolmentPage.vue') },
    'packageC/activity/apply_info': { title: '报名信息', component: () => import('./AnswersPage.vue') },
    'packageC/activity/apply_certificate': {
      title: '报名凭证',
      background: '#cee1eb',
      barColor: '#cee1eb',
      component: () => import('./CertificatePage.vue'),
    },
    'packageC/activity/my_activity': {
      title: '我的活动',
      fixed: true,
      component: () => import('./OwnActivities.vue'),
    },
    'packageC/activity/verification_activity': {
      title: '活动核销',
      fixed: true,
      component: () => import('./CheckInActivities.vue'),
    },
    'packageC/activity/verification_list': {
      title: '核销记录',
      fixed: true,
      component: () => import('./CheckInLists.vue'),
    },
    'packageC/activity/verification_info': { title: '核销信息', component: () => import('./TicketPage.vue') },
    'packageC/activity/verification': { title: '核销页面', component: () => import('./TicketEntry.vue') },
    'packageC/activity/verification_sure': { title: '确认核销', component: () => import('./TicketPage.vue') },
  }),
} satisfies PageTable
