import type { PageTable } from '@/kit/route'
import HomePage from './HomePage.vue'

/** Part of the first download: most members begin here. */
const home = async () => ({ default: HomePage })

export default {
  'pages/index/index': { title: '首页', tab: 0, ownBar: true, fixed: true, component: home },
} satisfies PageTable
