export default {
  'pages/message-page/index': () => import('./tab/MessagePage.vue'),
  'packageA/im/index': () => import('./chat/ConversationsPage.vue'),
  'packageA/im/chat': () => import('./chat/ChatPage.vue'),
  'packageA/report/report': () => import('./ReportPage.vue'),
  'user/message/at-my': () => import('./notices/MentionNotices.vue'),
  'user/message/comments': () => import('./notices/CommentNotices.vue'),
  'user/message/new-follow': () => import('./notices/NewFollowers.vue'),
  'user/message/like-page': () => import('./notices/LikeNotices.vue'),
  'user/message/push-message': () => import('./notices/PushMessages.vue'),
  'user/message/sys-news': () => import('./notices/SystemNotices.vue'),
  'user/message/diy-message': () => import('./notices/CustomNotices.vue'),
  'user/message/new-dynamic': () => import('./notices/NewPosts.vue'),
}
