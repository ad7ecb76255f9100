/*
 * Ties the routes of the school to their titles, bar settings and components. Every component sits
 * behind a dynamic import, so its code isn't fetched until the route asks for it. Routes that
 * share a page spread the same settings and differ in their title at most, and the pages that need
 * a member or buyer are wrapped in `forMembers`.
 */
import { forMembers, type PageTable } from '@/kit/route'

const search = {
  title: '',
  ownBar: true,
  barColor: '#f7f8fa',
  accent: 'var(--blue)',
  fixed: true,
  component: () => import('./CourseSearch.vue'),
}
/**
 * One component serves five routes. `useLesson` reads the kind of lesson, and whether it is sold
 * by itself, from the last part of the route, so renaming a route changes what the page loads.
 */
const reading = { ownBar: true, component: () => import('./ReadingPage.vue') }

/**
 * `satisfies` checks the entries but keeps their exact keys in the type.
 */
export default {
  'pages/mix-mall/index/knowledge': {
    title: '学堂',
    tab: 2,
    ownBar: true,
    fixed: true,
    component: () => import('./SchoolPage.vue'),
  },
  'packageC/columnsList/columnsList': { ...search },
  'packageB/product/booklist': { ...search },
  'packageC/columns/columns-detail': { title: '', component: () => import('./ClassPage.vue') },
  'packageC/RecommendList/RecommendList': {
    title: '优选专栏分销商品',
    ownBar: true,
    barColor: '#f7f8fa',
    component: () => import('./PromotedCourses.vue'),
  },
  'packageC/columnsDetails/columnsDetails': {
    title: '学堂商品详情页',
    ownBar: true,
    accent: 'var(--blue)',
    fixed: true,
    // `useLesson` sends readers without the right to a lesson to this route, by its literal path.
    component: () => import('./CoursePage.vue'),
  },
  'packageC/columnsCatalog/columnsCatalog': { title: '目录', component: () => import('./CataloguePage.vue') },
  'packageC/columnsContentDetail/columnsContentDetail': {
    title: '商品详情',
    component: () => import('./LessonPage.vue'),
  },
  'packageC/columnsRead/readArticle': { title: '图文阅读', ...reading },
  'packageC/columnsRead/readAudio': { title: '音频阅读', ...reading },
  'packageC/columnsRead/readVideo': { title: '视频阅读', ...reading },
  'packageC/columnsRead/readSingle': { title: '单品阅读', ...reading },
  'packageC/columnsRead/columnsRead': { title: '知识专栏阅读页', ...reading },
  ...forMembers({
    'packageC/columnsOrder/createOrder': {
      title: '我的订单',
      forBuyers: true,
      component: () => import('./CourseCheckout.vue'),
    },
    'packageC/bookShelf/bookShelf': {
      title: '我的书架',
      fixed: true,
      component: () => import('./BookShelf.vue'),
    },
    'packageC/bookShelf/myBuy': {
      title: '我的已购',
      forBuyers: true,
      accent: 'var(--blue)',
      fixed: true,
      // An order that costs nothing ends here: `useCourseOrder` redirects to this path.
      component: () => import('./OwnCourses.vue'),
    },
  }),
} satisfies PageTable
