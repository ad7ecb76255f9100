/*
 * Maps the addresses of the questionnaire pages to their titles, looks and components. The form is
 * wrapped by `forMembers`, while the pages of results and submissions stand outside it. Each
 * component is imported only when its function is called.
 */
import { forMembers, type PageTable } from '@/kit/route'

export default {
  ...forMembers({
    'packageB/question/questionnaire': {
      title: '',
      ownBar: true,
      background: '#fff',
      component: () => import('./FillingPage.vue'),
    },
  }),
  'packageB/question/answer': {
    title: '问卷结果',
    background: '#fff',
    component: () => import('./ResultsPage.vue'),
  },
  'packageB/question/answer-list': {
    title: '查看答卷',
    background: '#fff',
    fixed: true,
    component: () => import('./AnswerListPage.vue'),
  },
  'packageB/question/user-answer': {
    title: '查看答卷',
    background: '#fff',
    component: () => import('./AnswerPage.vue'),
  },
} satisfies PageTable
