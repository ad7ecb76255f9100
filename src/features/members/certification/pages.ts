export default {
  'packageC/renzheng/index': () => import('./CertificationCentre.vue'),
  'packageC/renzheng/protocol': () => import('./AgreementText.vue'),
  'packageC/renzheng/detail': () => import('./CertificationPage.vue'),
  'packageC/renzheng/form': () => import('./ApplicationPage.vue'),
  'packageC/renzheng/qsDetail': () => import('./QuestionAnswer.vue'),
}
