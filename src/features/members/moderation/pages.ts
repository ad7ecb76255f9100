/*
 * Lists the pages for running a forum by route: members, requests, reviews, reports and push
 * messages. Each entry imports its component only when its function is called. Two pages, the list
 * of moderators and the help on push messages, stand outside the group that goes through
 * forMembers.
 */
import { forMembers, type PageTable } from '@/kit/route'

/**
 * Notices lead here by address: noticeLink.ts opens user/admin/review and user/admin/apply-user,
 * so those keys can't be renamed on their own. `satisfies` checks the entries against PageTable
 * and still keeps the exact routes in the type.
 */
export default {
  'user/admin/admin': { title: '版主', component: () => import('./LeadersPage.vue') },
  'user/webhook/help': { title: '使用帮助', component: () => import('./push/PushHelp.vue') },
  ...forMembers({
    'user/admin/index': { title: '管理面板', component: () => import('./AdminPanel.vue') },
    'user/admin/mine': { title: '', component: () => import('./ManagedForums.vue') },
    'user/admin/member': { title: '成员列表', component: () => import('./MembersPage.vue') },
    'user/admin/invite-member': {
      title: '邀请成员',
      fixed: true,
      component: () => import('./InvitePage.vue'),
    },
    'user/admin/ban': { title: '禁言列表', component: () => import('./MuteList.vue') },
    'user/admin/apply-user': { title: '用户申请', component: () => import('./JoinRequests.vue') },
    'user/admin/apply-admin': { title: '版主申请', component: () => import('./ModeratorRequests.vue') },
    'user/admin/review': { title: '内容审核', component: () => import('./PostReview.vue') },
    'user/admin/comment-review': { title: '评论审核', component: () => import('./CommentReview.vue') },
    'user/admin/report': { title: '举报处理', component: () => import('./ReportQueue.vue') },
    'user/admin/integral': { title: '积分奖励', component: () => import('./RewardLog.vue') },
    'user/webhook/list': { title: '消息推送', component: () => import('./push/PushTargets.vue') },
    'user/webhook/index': { title: '消息推送', component: () => import('./push/PushTargetPage.vue') },
    'user/webhook/channel': { title: '频道更新消息', component: () => import('./push/PushedChannels.vue') },
    'user/webhook/forum': { title: '', component: () => import('./push/PushedForums.vue') },
  }),
} satisfies PageTable
