import OpenAdvert from './OpenAdvert.vue'

/** The first comes with the start of the app: most members begin there. */
export default {
  'pages/index/openadv': async () => ({ default: OpenAdvert }),
  'packageB/openadv/tableadv': () => import('./TableAdvert.vue'),
}
