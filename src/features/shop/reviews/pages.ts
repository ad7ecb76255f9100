import { pageOf } from '../pageOf'

const form = () => import('./ReviewPage.vue')
const reviews = () => import('./ReviewsPage.vue')

export default {
  'packageB/evaluate/add': pageOf('mall', form),
  'packageC/columnsEvaluate/add': pageOf('school', form),
  'packageB/evaluate/list': pageOf('mall', reviews),
  'packageC/columnsEvaluate/list': pageOf('school', reviews),
}
