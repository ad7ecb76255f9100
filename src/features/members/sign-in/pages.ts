export default {
  'user/sign-in/sign-in': () => import('./SignInPage.vue'),
  'user/sign-in/task-center': () => import('./TaskCentre.vue'),
  'user/sign-in/webview': () => import('./WebTask.vue'),
}
