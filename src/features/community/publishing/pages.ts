const question = () => import('./question/QuestionEditor.vue')
const settings = () => import('./settings/WritingSettings.vue')
const survey = () => import('./questionnaire/SurveyText.vue')
const problems = () => import('./questionnaire/ProblemListPage.vue')
const problem = () => import('./questionnaire/ProblemEditor.vue')
const surveySettings = () => import('./questionnaire/SurveySettings.vue')
export default {
  'packageE/publish/publish': () => import('./PostEditor.vue'),
  'packageE/publish/publish-full': () => import('./FullText.vue'),
  'packageB/publish/publish-select': () => import('./PublishChooser.vue'),
  'packageE/publish/weibo': () => import('./ShortPostEditor.vue'),
  'packageE/publish/video': () => import('./video/VideoEditor.vue'),
  'packageE/publish/quiz': question,
  'packageB/publish/quiz': question,
  'packageB/publish/select-reward': () => import('./question/RewardPage.vue'),
  'packageB/publish/post-invite': () => import('./question/InviteToAnswer.vue'),
  'packageB/publish/post-circusee': () => import('./question/LookPage.vue'),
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
  'packageE/publish/questionnaire/questionnaire': survey,
  'packageE/publish/questionnaire/questionnaire-content': problems,
  'packageE/publish/questionnaire/questionnaire-type': problem,
  'packageE/publish/questionnaire/questionnaire-set': surveySettings,
  'packageB/publish/questionnaire/questionnaire': survey,
  'packageB/publish/questionnaire/questionnaire-content': problems,
  'packageB/publish/questionnaire/questionnaire-type': problem,
  'packageB/publish/questionnaire/questionnaire-set': surveySettings,
  'packageB/add-goods/goods': () => import('./pickers/GoodsPicker.vue'),
}
