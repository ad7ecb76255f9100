import type { PageTable } from '@/kit/route'

export default {
  'user/admin/index': { title: '管理面板', forMembers: true, component: () => import('./AdminPanel.vue') },
  'user/admin/mine': { title: '', forMembers: true, component: () => import('./ManagedForums.vue') },
  'user/admin/admin': { title: '版主', component: () => import('./LeadersPage.vue') },
  'user/admin/member': { title: '成员列表', forMembers: true, component: () => import('./MembersPage.vue') },
  'user/admin/invite-member': {
    title: '邀请成员',
    forMembers: true,
    fixed: true,
    component: () => import('./InvitePage.vue'),
  },
  'user/admin/ban': { title: '禁言列表', forMembers: true, component: () => import('./MuteList.vue') },
  'user/admin/apply-user': {
    title: '用户申请',
    forMembers: true,
    component: () => import('./JoinRequests.vue'),
  },
  'user/admin/apply-admin': {
    title: '版主申请',
    forMembers: true,
    component: () => import('./ModeratorRequests.vue'),
  },
  'user/admin/review': { title: '内容审核', forMembers: true, component: () => import('./PostReview.vue') },
  'user/admin/comment-review': {
    title: '评论审核',
    forMembers: true,
    component: () => import('./CommentReview.vue'),
  },
  'user/admin/report': { title: '举报处理', forMembers: true, component: () => import('./ReportQueue.vue') },
  'user/admin/integral': { title: '积分奖励', forMembers: true, component: () => import('./RewardLog.vue') },
  'user/webhook/list': {
    title: '消息推送',
    forMembers: true,
    component: () => import('./push/PushTargets.vue'),
  },
  'user/webhook/index': {
    title: '消息推送',
    forMembers: true,
    component: () => import('./push/PushTargetPage.vue'),
  },
  'user/webhook/channel': {
    title: '频道更新消息',
    forMembers: true,
    component: () => import('./push/PushedChannels.vue'),
  },
  'user/webhook/forum': { title: '', forMembers: true, component: () => import('./push/PushedForums.vue') },
  'user/webhook/help': { title: '使用帮助', component: () => import('./push/PushHelp.vue') },
} satisfies PageTable
