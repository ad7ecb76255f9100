/*
 * Maps the certification addresses to titles and pages that load on demand. The details and the
 * form go through forMembers; the centre, the agreement and the answers don't.
 */
import { forMembers, type PageTable } from '@/kit/route'

export default {
  'packageC/renzheng/index': { title: '认证中心', component: () => import('./CertificationCentre.vue') },
  'packageC/renzheng/protocol': { title: '认证协议', component: () => import('./AgreementText.vue') },
  'packageC/renzheng/qsDetail': { title: '问题解答', component: () => import('./QuestionAnswer.vue') },
  ...forMembers({
    'packageC/renzheng/detail': { title: '认证详情', component: () => import('./CertificationPage.vue') },
    'packageC/renzheng/form': { title: '', component: () => import('./ApplicationPage.vue') },
  }),
} satisfies PageTable
