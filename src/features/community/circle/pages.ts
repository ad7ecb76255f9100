export default {
  'packageA/circle/create-circle': () => import('./CreateCircle.vue'),
  'packageA/circle/my-circle': () => import('./MyCircles.vue'),
  'packageA/circle/invite': () => import('./InvitedCircle.vue'),
}
