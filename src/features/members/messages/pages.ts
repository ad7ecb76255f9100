/*
 * Lists the pages for messages and notices by route, each with its title and a function that
 * imports its component when called. The member pages go through forMembers and are then spread
 * into the same table. The tab itself stands outside that group.
 */
import { forMembers, type PageTable } from '@/kit/route'

/**
 * Other files hold these routes as text: the rows of the tab link to them with a leading slash,
 * and openChat compares with packageA/im/chat to find an open chat. A renamed key has to change
 * there too.
 */
export default {
  'pages/message-page/index': {
    title: '消息',
    tab: 3,
    ownBar: true,
    component: () => import('./tab/MessagePage.vue'),
  },
  'packageA/report/report': { title: '举报', component: () => import('./ReportPage.vue') },
  'user/message/alternate': { title: '互动消息', component: () => import('./notices/InteractionPage.vue') },
  'user/message/push-message': { title: '推送消息', component: () => import('./notices/PushMessages.vue') },
  'user/message/diy-message': { title: '', component: () => import('./notices/CustomNotices.vue') },
  ...forMembers({
    'packageA/im/index': {
      title: '私信',
      ownBar: true,
      component: () => import('./chat/ConversationsPage.vue'),
    },
    'packageA/im/chat': {
      title: '',
      ownBar: true,
      fixed: true,
      component: () => import('./chat/ChatPage.vue'),
    },
    'user/message/at-my': { title: '@我的', component: () => import('./notices/MentionNotices.vue') },
    'user/message/comments': {
      title: '评论',
      ownBar: true,
      fixed: true,
      component: () => import('./notices/CommentNotices.vue'),
    },
    'user/message/new-follow': { title: '新增关注', component: () => import('./notices/NewFollowers.vue') },
    'user/message/like-page': { title: '获赞', component: () => import('./notices/LikeNotices.vue') },
    'user/message/sys-news': { title: '系统通知', component: () => import('./notices/SystemNotices.vue') },
    'user/message/new-dynamic': { title: '新动态', component: () => import('./notices/NewPosts.vue') },
  }),
} satisfies PageTable
