import type { PageTable } from '@/kit/route'

export default {
  'packageB/publish/outer-link': {
    title: '外部链接',
    fixed: true,
    component: () => import('./OuterLink.vue'),
  },
  'packageA/view-file/view-file': {
    title: '附件预览',
    fixed: true,
    component: () => import('./FilePreview.vue'),
  },
} satisfies PageTable
