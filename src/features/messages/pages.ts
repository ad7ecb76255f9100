/**
 * Maps the addresses of the message pages to components loaded on demand.
 */
export default {
  'pages/message-page/index': () => import('./tab/MessagePage.vue'),
  'packageA/im/index': () => import('./chat/ConversationsPage.vue'),
  'packageA/im/chat': () => import('./chat/ChatPage.vue'),
}
