import type { PageTable } from '@/kit/route'

export default {
  'pages/message-page/index': {
    title: '消息',
    tab: 3,
    ownBar: true,
    component: () => import('./tab/MessagePage.vue'),
  },
  'packageA/im/index': {
    title: '私信',
    ownBar: true,
    forMembers: true,
    component: () => import('./chat/ConversationsPage.vue'),
  },
  'packageA/im/chat': {
    title: '',
    ownBar: true,
    forMembers: true,
    fixed: true,
    component: () => import('./chat/ChatPage.vue'),
  },
  'packageA/report/report': { title: '举报', component: () => import('./ReportPage.vue') },
  'user/message/at-my': {
    title: '@我的',
    forMembers: true,
    component: () => import('./notices/MentionNotices.vue'),
  },
  'user/message/comments': {
    title: '评论',
    ownBar: true,
    forMembers: true,
    fixed: true,
    component: () => import('./notices/CommentNotices.vue'),
  },
  'user/message/new-follow': {
    title: '新增关注',
    forMembers: true,
    component: () => import('./notices/NewFollowers.vue'),
  },
  'user/message/like-page': {
    title: '获赞',
    forMembers: true,
    component: () => import('./notices/LikeNotices.vue'),
  },
  'user/message/alternate': { title: '互动消息', component: () => import('./notices/InteractionPage.vue') },
  'user/message/push-message': { title: '推送消息', component: () => import('./notices/PushMessages.vue') },
  'user/message/sys-news': {
    title: '系统通知',
    forMembers: true,
    component: () => import('./notices/SystemNotices.vue'),
  },
  'user/message/diy-message': { title: '', component: () => import('./notices/CustomNotices.vue') },
  'user/message/new-dynamic': {
    title: '新动态',
    forMembers: true,
    component: () => import('./notices/NewPosts.vue'),
  },
} satisfies PageTable
