/*
 * Maps page addresses to the components of the publishing section, with the title and display
 * options of each. Every component is behind a dynamic import, so its code loads when the page is
 * first needed. Entries inside `forMembers` are wrapped by it before they are spread into the
 * table; the three above it are not. The addresses are what navigation uses, so a changed key
 * breaks whatever opens that page.
 */
import { forMembers, type PageTable } from '@/kit/route'

/**
 * Shared by the quiz addresses of packageE and packageB: a change here reaches both.
 */
const question = { title: '提问题', ownBar: true, component: () => import('./question/QuestionEditor.vue') }
/**
 * One settings page serves five addresses, for posts, short posts, videos and questions, so it
 * can't rely on its entry here to tell which kind is being written.
 */
const settings = { title: '更多设置', component: () => import('./settings/WritingSettings.vue') }
/**
 * This and the next three entries make up the questionnaire pages. Each is registered under both
 * package prefixes, so a new step has to be added twice below.
 */
const survey = { title: '发问卷', ownBar: true, component: () => import('./questionnaire/SurveyText.vue') }
const problems = { title: '', ownBar: true, component: () => import('./questionnaire/ProblemListPage.vue') }
const problem = { title: '', component: () => import('./questionnaire/ProblemEditor.vue') }
const surveySettings = {
  title: '问卷标题',
  ownBar: true,
  component: () => import('./questionnaire/SurveySettings.vue'),
}

/**
 * `satisfies` checks every entry against `PageTable` while the exported type keeps the exact
 * addresses as its keys.
 */
export default {
  'packageB/publish/publish-select': {
    title: '发布',
    ownBar: true,
    rises: true,
    // Stands outside `forMembers`, as do the price page and the goods picker, so whatever that
    // wrapper adds doesn't apply to these.
    component: () => import('./PublishChooser.vue'),
  },
  'packageB/tip-set/index': { title: '付费设置', component: () => import('./settings/PricePage.vue') },
  'packageB/add-goods/goods': {
    title: '添加商品',
    ownBar: true,
    fixed: true,
    component: () => import('./pickers/GoodsPicker.vue'),
  },
  ...forMembers({
    'packageE/publish/publish': { title: '', ownBar: true, component: () => import('./PostEditor.vue') },
    'packageE/publish/publish-full': {
      title: '正文',
      ownBar: true,
      background: '#fff',
      component: () => import('./FullText.vue'),
    },
    'packageE/publish/weibo': { title: '', ownBar: true, component: () => import('./ShortPostEditor.vue') },
    'packageE/publish/video': { title: '', ownBar: true, component: () => import('./video/VideoEditor.vue') },
    'packageE/publish/quiz': question,
    'packageB/publish/quiz': question,
    'packageB/publish/select-reward': {
      title: '设置悬赏奖励',
      component: () => import('./question/RewardPage.vue'),
    },
    'packageB/publish/post-invite': {
      title: '邀请回答',
      fixed: true,
      component: () => import('./question/InviteToAnswer.vue'),
    },
    'packageB/publish/post-circusee': {
      title: '围观设置',
      component: () => import('./question/LookPage.vue'),
    },
    'packageE/publish/publish-setting': settings,
    'packageE/publish/weibo-setting': settings,
    'packageE/publish/video-setting': settings,
    'packageE/publish/quiz-setting': settings,
    'packageB/publish/quiz-more-setting': settings,
    'packageE/publish/content-declaration': {
      title: '内容创作声明',
      component: () => import('./settings/DeclarationPage.vue'),
    },
    'packageE/publish/select-third': {
      title: '选择版块',
      fixed: true,
      // Addresses and components differ in their names here: `select-third` opens the forum
      // picker, `classify` the class picker and `area-select` the department picker. Search by
      // address when following a navigation.
      component: () => import('./pickers/ForumPicker.vue'),
    },
    'packageE/publish/classify': { title: '发布至', component: () => import('./pickers/ClassPicker.vue') },
    'packageE/publish/select-topic': {
      title: '选择话题',
      fixed: true,
      component: () => import('./pickers/TopicPicker.vue'),
    },
    'packageE/publish/area-select': {
      title: '可见范围',
      fixed: true,
      component: () => import('./pickers/DepartmentPicker.vue'),
    },
    'packageE/publish/user-select': {
      title: '选择联系人',
      fixed: true,
      component: () => import('./pickers/ContactPicker.vue'),
    },
    'packageE/publish/questionnaire/questionnaire': survey,
    'packageE/publish/questionnaire/questionnaire-content': problems,
    'packageE/publish/questionnaire/questionnaire-type': problem,
    'packageE/publish/questionnaire/questionnaire-set': surveySettings,
    'packageB/publish/questionnaire/questionnaire': survey,
    'packageB/publish/questionnaire/questionnaire-content': problems,
    'packageB/publish/questionnaire/questionnaire-type': problem,
    'packageB/publish/questionnaire/questionnaire-set': surveySettings,
  }),
} satisfies PageTable
