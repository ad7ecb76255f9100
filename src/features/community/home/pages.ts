import HomePage from './HomePage.vue'

/** Comes with the start of the app: most members begin here. */
export default {
  'pages/index/index': async () => ({ default: HomePage }),
}
