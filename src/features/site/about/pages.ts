import type { PageTable } from '@/kit/route'

export default {
  'packageA/about-us/about-us': {
    title: '关于我们',
    barColor: '#f7f8fa',
    component: () => import('./AboutPage.vue'),
  },
  'packageA/popup/popup': {
    title: '',
    ownBar: true,
    overlay: 'fade',
    fixed: true,
    component: () => import('./UpdatePage.vue'),
  },
  'packageA/about-us/license-center': { title: '证照中心', component: () => import('./LicenseCenter.vue') },
  'packageA/h5-guide-app/h5-guide-app': { title: '立即下载', component: () => import('./DownloadPage.vue') },
} satisfies PageTable
