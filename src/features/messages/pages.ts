export default {
  'packageA/im/index': () => import('./chat/ConversationsPage.vue'),
  'packageA/im/chat': () => import('./chat/ChatPage.vue'),
}
