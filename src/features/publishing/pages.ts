/**
 * Maps page addresses, written without a leading slash, to functions that import the page's
 * component when they are called. Loaders that serve several addresses are named once and shared,
 * and the questionnaire pages are entered once for each of two folders.
 */
const question = () => import('./question/QuestionEditor.vue')
const settings = () => import('./settings/WritingSettings.vue')

/**
 * The keys become the last part of an address: `questionnaire-set` in `packageB` gives
 * `packageB/publish/questionnaire/questionnaire-set`. The survey's first step passes such names to
 * `goTo`, so they have to stay the same in both places.
 */
const questionnaire = {
  questionnaire: () => import('./questionnaire/SurveyText.vue'),
  'questionnaire-content': () => import('./questionnaire/ProblemListPage.vue'),
  'questionnaire-type': () => import('./questionnaire/ProblemEditor.vue'),
  'questionnaire-set': () => import('./questionnaire/SurveySettings.vue'),
}
/** These pages stand under two addresses, and lead on below the same one. */
const questionnaireIn = (folder: string) =>
  Object.fromEntries(
    Object.entries(questionnaire).map(([name, page]) => [`${folder}/publish/questionnaire/${name}`, page]),
  )

/**
 * Other code names these addresses as plain strings, such as `/packageE/publish/weibo` when a
 * short post is edited, so a changed key has to be changed there as well. Where a spread repeats a
 * key, the later entry wins.
 */
export default {
  'packageE/publish/publish': () => import('./PostEditor.vue'),
  'packageE/publish/publish-full': () => import('./FullText.vue'),
  'packageB/publish/publish-select': () => import('./PublishChooser.vue'),
  'packageE/publish/weibo': () => import('./ShortPostEditor.vue'),
  'packageE/publish/video': () => import('./video/VideoEditor.vue'),
  'packageE/publish/quiz': question,
  'packageB/publish/quiz': question,
  'packageE/publish/publish-setting': settings,
  'packageE/publish/weibo-setting': settings,
  'packageE/publish/video-setting': settings,
  'packageE/publish/quiz-setting': settings,
  'packageB/publish/quiz-more-setting': settings,
  'packageB/tip-set/index': () => import('./settings/PricePage.vue'),
  'packageE/publish/content-declaration': () => import('./settings/DeclarationPage.vue'),
  'packageE/publish/select-third': () => import('./pickers/ForumPicker.vue'),
  'packageE/publish/classify': () => import('./pickers/ClassPicker.vue'),
  'packageE/publish/select-topic': () => import('./pickers/TopicPicker.vue'),
  'packageE/publish/area-select': () => import('./pickers/DepartmentPicker.vue'),
  'packageE/publish/user-select': () => import('./pickers/ContactPicker.vue'),
  ...questionnaireIn('packageB'),
  ...questionnaireIn('packageE'),
  'packageB/add-goods/goods': () => import('./pickers/GoodsPicker.vue'),
}
