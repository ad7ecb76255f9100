const courses = () => import('./CourseSearch.vue')

export default {
  'pages/mix-mall/index/knowledge': () => import('./SchoolPage.vue'),
  'packageC/columnsList/columnsList': courses,
  'packageB/product/booklist': courses,
  'packageC/columns/columns': () => import('./CourseCategories.vue'),
  'packageC/columns/columns-detail': () => import('./ClassPage.vue'),
  'packageC/RecommendList/RecommendList': () => import('./PromotedCourses.vue'),
  'packageC/columnsDetails/columnsDetails': () => import('./CoursePage.vue'),
  'packageC/columnsCatalog/columnsCatalog': () => import('./CataloguePage.vue'),
  'packageC/columnsContentDetail/columnsContentDetail': () => import('./LessonPage.vue'),
  'packageC/columnsRead/readArticle': () => import('./ReadingPage.vue'),
  'packageC/columnsRead/readAudio': () => import('./ReadingPage.vue'),
  'packageC/columnsRead/readVideo': () => import('./ReadingPage.vue'),
  'packageC/columnsRead/readSingle': () => import('./ReadingPage.vue'),
  'packageC/columnsRead/columnsRead': () => import('./ReadingPage.vue'),
  'packageC/columnsOrder/createOrder': () => import('./CourseCheckout.vue'),
  'packageC/bookShelf/bookShelf': () => import('./BookShelf.vue'),
  'packageC/bookShelf/myBuy': () => import('./OwnCourses.vue'),
}
