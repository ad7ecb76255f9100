import type { Certificate, EventRecord, getEventCateList, getForumEvent, isMyCheck } from './api/activities'
import type { AddressEntry, ParcelShop } from './api/addresses'
import type { Advert, TableAdvert } from './api/adverts'
import type { BoxRecord, DrawRecord } from './api/boxes'
import type {
  certificationAnswer,
  certificationQuestions,
  CertificationSummary,
  CertificationType,
} from './api/certification'
import type { ChannelFeedPage, ChannelRecord, nav } from './api/channels'
import type { forumAdminList, ForumIndex, ForumSection, forumSend, forumSendClass } from './api/forums'
import type {
  CategoryRecord,
  createOrderNew,
  getDetails,
  getIssueCouponList,
  getRoutineHotSearch,
  getStoreSet,
  getUserOrderNum,
} from './api/mall'
import type {
  assignUserData,
  CardRecord,
  Department,
  getUserOtherInfo,
  inviteMessage,
  userComSitePower,
} from './api/members'
import type { getMembershipInfo, getMembershipRight } from './api/membership'
import type { ImConversation } from './api/messageServer'
import type { ForumFigures, ManagedForum } from './api/moderation'
import type {
  MentionNotice,
  messageComment,
  MessageIndexRecord,
  messageInteraction,
  messageNew,
  messageNotice,
  messageSupport,
  messageUserNotice,
} from './api/notices'
import type { combinationDetail, GroupOffer, seckillDetail } from './api/offers'
import type { getOrderDetail, getPaymentAgreement, getRechargeMeal } from './api/payments'
import type { shopColumnList, shopDetails } from './api/pointsMall'
import type { Board, RankedMember } from './api/rankings'
import type {
  CommentRecord,
  GoodsRecord,
  LoginResult,
  Numeric,
  PostRecord,
  TopicRecord,
  UserInfo,
  UserPower,
  UserSummary,
} from './api/records'
import type { Id, Reply } from './api/reply'
import type { createCourseOrder, getCourseCoupons, schoolClasses } from './api/school'
import type { CourseRecord } from './api/shopRecords'
import type { getSignList, getSignRemind, jifentype, myScore, renwuLeixing, usergrade } from './api/signIn'
import type { faq, getCompany, getSiteService } from './api/site'
import type { TopicClass, topicClassList } from './api/topics'
import type { Enrolment } from './features/community/activity/useEnrolment'
import type { suggestPlaces } from './features/community/ai/flows'
import type { AiAnswers } from './features/community/ai/keptAnswers'
import type { Circles } from './features/community/circle/loadCircles'
import type { CommentDraft } from './features/community/comment-box'
import type { Start } from './features/community/home/lastSeen'
import type { Reading } from './features/community/post-page/reading'
import type { PointsReward } from './features/community/post/management/pointsReward'
import type { TopChoice } from './features/community/post/management/topPlaces'
import type { ProblemDraft } from './features/community/publishing/questionnaire/useProblemForm'
import type { Writing } from './features/community/publishing/writing'
import type { Filling } from './features/community/questionnaire/useFilling'
import type { HotWords } from './features/community/search/useHotWords'
import type { NewContact } from './features/members/account/newContact'
import type { Application } from './features/members/certification/useApplication'
import type { Visit } from './features/members/login/visit'
import type { ChatLine } from './features/members/messages/chat/chatLines'
import type { ChatWriting } from './features/members/messages/chat/useSendMessage'
import type { Listed } from './features/members/messages/notices/useNotices'
import type { TargetDraft } from './features/members/moderation/push/useTargetDraft'
import type { Choice } from './features/members/profile/useBackgroundChoice'
import type { LuckForm } from './features/shop/boxes/useLuck'
import type { CountedLine } from './features/shop/cart/useCart'
import type { SentOrder } from './features/shop/checkout/useDraft'
import type { Receipt } from './features/shop/payment/storePurchase'
import type { TipChoice } from './features/shop/tip/useTip'
import type { CashOut } from './features/shop/promotion/useCashOut'
import type { LessonComment } from './features/shop/school/useLessonComment'
import type { AiState } from './store/ai'
import type { CertificationStep } from './store/choices'
import type { KeptOrder, Payable } from './store/keptOrders'
import type { CachedEntry } from './store/keptUntilLogout'
import type { KeptWriting } from './store/keptWriting'
import type { Notes } from './store/opened'
import type { WayBack } from './store/wayfinding'
import type { PictureEntry } from './ui/pictures/usePictureUploads'

/**
 * All that the phone keeps, from its name to its type. Each name has one owner: whoever keeps something new adds it
 * here. Members' phones hold some of it for years, and outside pages write some: those names stay.
 */

/** For `getItem`, `setItem` and `storageCache`. */
export interface StoredItems extends Notes {
  'kit.deviceId': string
  token: string
  /** Seconds. */
  token_time: Numeric
  userInfo: UserInfo
  hasLogin: boolean
  userPowerCache: { data: UserPower; timestamp: number; expireTime: number }
  temporaryLoginStatus: LoginResult
  thirdLoginType: string
  isThirdLogin: unknown
  wechatLoginIsNew: unknown
  outsideVisit: Visit
  loginRedirectUrl: string
  loginWayBack: WayBack
  AppToken: string
  /** The invite code with which the member came, and their own. */
  invite_code: string
  inviteCode: string
  buysAsGuest: boolean
  touristBuy: boolean
  receipts: Receipt[]

  /** What the site's operator has set: its JSON text, and what outside pages read of it. */
  common_config: string
  thirdPartyAccessSwitch: number
  thirdPartyLoginUrl: string
  newOrganization?: Numeric
  newShowPost?: Numeric
  CacheTimeData: string

  fontLevel: string
  rootFontSize: string
  rootFontSizeValue: number
  userRecommendOpen: boolean
  aiTitleTipVisible: boolean
  ai: Partial<AiState>
  _CACHE_USE: unknown

  is_new_user: string
  active_user_time: string
  viewCount: number
  /** When a guest was last asked to join. */
  postTime: number
  adCountInfo: Id[]
  firstOpen: TableAdvert
  seenAdvert: string

  messageIndex: MessageIndexRecord
  homeSeen: Start
  lastForum: Id
  OldKeys: string[]
  publishBackPath: string
  authParams: CertificationStep
  authAgreement: string | { name?: string; content?: string }
  cache: CachedEntry[]
  [anonymous: `anonymous-${string}`]: boolean
  [feed: `channelData${string}`]: ChannelFeedPage
  [writing: `writing.${string}`]: KeptWriting
  /** Answers of the back end, by their address. */
  [answer: `${string}/${string}`]: unknown
  [expiry: `${string}_expire`]: number
}

/**
 * What members write, and what they have picked for it: for `useWritingUntilSent`, `keptRecords`, `heldUntilRestart`.
 * The form of a single page, for `useFormUntilSent`, is named after that page.
 */
export interface Writings {
  [post: `${number}-${string}`]: Writing
  [problem: `problem-${string}`]: ProblemDraft
  [comment: `post-${string}`]: CommentDraft
  [answers: `answers-${string}`]: Filling
  [enrolment: `event-${string}`]: Enrolment
  [reason: `join-${string}`]: { reason: string; pictures: PictureEntry[] }
  [invited: `invited ${string}`]: { people: UserSummary[] }
  [why: `reason ${string}`]: { text: string }
  [application: `applied-${string}`]: object
  [management: `managing ${string}`]: { top: TopChoice; reward: PointsReward }
  channels: { row: ChannelRecord[] }

  [chat: `chat-${string}`]: ChatWriting
  [certification: `certification-${string}`]: Application
  [target: `push-target-${string}`]: Pick<TargetDraft, 'name' | 'channels' | 'forums' | 'sentAs'>
  [target: `secret push-target-${string}`]: { draft?: TargetDraft; atFirst?: string }
  profile: { nickname: string; sex: number }
  nickname: { text?: string }
  signature: { text?: string }
  photos: { added: PictureEntry[] }
  单位: { choice?: Choice; typed?: string }
  学校: { choice?: Choice; typed?: string }
  'new phone': NewContact
  'new email': NewContact

  [checkout: `cart ${string}`]: { mark: string; couponId?: Id; usesPoints: boolean }
  [checkout: `prize ${string}`]: { mark: string }
  [claim: `won ${string}`]: { mark: string }
  /** The address that the member has chosen for an order; without an id they have deleted it. */
  [choice: `address ${string}`]: { id?: Id }
  [entry: `${ParcelShop} address ${string}`]: { entry?: AddressEntry }
  [order: `ordered ${string}`]: SentOrder<typeof createOrderNew>
  [order: `courses ordered ${string}`]: SentOrder<typeof createCourseOrder>
  [order: `orders.${string}`]: KeptOrder
  /** Both are from an earlier version of the app: only `takeOverOrders` reads them. */
  [order: `order.${string}`]: { order: Omit<Payable, 'buys'>; buys: string; payment?: 'sent' | 'told' }
  'courses to deliver': { ids: Id[] }
  [comment: `lesson ${string}`]: LessonComment
  [place: `heard ${string}`]: { seconds: number }
  [tip: `tip ${string}`]: TipChoice
  luck: LuckForm
  withdrawal: { way: number; account: string; name: string; code: string; amount: string }
  'cash-out': CashOut
  'new payment password': { code?: string; isSet?: true }
  [form: `${string}/${string}`]: object
}

/** What a call brings. */
type AnswerOf<Call extends (...fields: never) => Promise<Reply>> = Extract<
  Awaited<ReturnType<Call>>,
  { yes: true }
>['data']
type NoticesOf<Call extends (...fields: never) => Promise<Reply<unknown[]>>> = Listed<
  AnswerOf<Call>[number]
>[]

/** What several files keep and show: all of them have it from the same call. */
interface SharedAnswers {
  [post: `postRecord-${string}`]: Reading
  /** What stands around a post or an activity: its first comments, and what the AI has said about it. */
  [around: `post-${string}`]: { commentList?: CommentRecord[] } & Partial<AiAnswers>
  [own: `activities-${string}`]: EventRecord[]
  [ticket: `ticket-${string}`]: Certificate
  forumsToPublishIn: AnswerOf<typeof forumSend>
  [classes: `classes-${string}`]: AnswerOf<typeof forumSendClass>
  [card: `card-${string}`]: CardRecord
  grade: AnswerOf<typeof usergrade>
  certificationTypes: CertificationSummary[]
  [type: `certification-${string}`]: CertificationType
  cart: CountedLine[]
  membershipRights: AnswerOf<typeof getMembershipRight>
}

/**
 * What members saw last, to be there at once the next time: for `keptUntilLogout`, and `kept` of answers and lists.
 * `npm run types` sees to it that only one file uses a name, so that no list begins with what another one has kept.
 */
export interface SeenAnswers extends SharedAnswers {
  [adverts: `adverts${string}`]: Advert[]
  company: AnswerOf<typeof getCompany>
  siteService: AnswerOf<typeof getSiteService>
  [agreement: `agreement-${string}`]: { content?: string }

  [activity: `activity-${string}`]: Reading
  last_ai_select: { content: string; title?: string; res: Awaited<ReturnType<typeof suggestPlaces>> }
  activities: EventRecord[]
  activityCategories: AnswerOf<typeof getEventCateList>
  organiser: AnswerOf<typeof isMyCheck>
  circles: Circles
  officialForums: ForumSection[]
  userForums: ForumSection[]
  /** The place of the class that was open. */
  officialClass: number
  userClass: number
  [forum: `forumIndex-${string}`]: ForumIndex
  [activities: `forumActivities-${string}`]: AnswerOf<typeof getForumEvent>
  [topic: `topic-${string}`]: TopicRecord
  topicClasses: AnswerOf<typeof topicClassList>
  hotTopics: TopicRecord[]
  hotBoards: Board[]
  hotWords: HotWords
  score: RankedMember[]
  topicsToWriteAbout: TopicClass[]
  [rights: `rights-${string}`]: AnswerOf<typeof userComSitePower>
  contacts: AnswerOf<typeof assignUserData>
  [departments: `departments-${string}`]: Department[]

  [background: `background-${string}`]: AnswerOf<typeof getUserOtherInfo>
  recommendedMembers: UserSummary[]
  orderCounts: AnswerOf<typeof getUserOrderNum>
  signnum: AnswerOf<typeof getSignList>
  signReminder: AnswerOf<typeof getSignRemind>
  userjifen: AnswerOf<typeof jifentype>
  [tasks: `renwulist${string}`]: AnswerOf<typeof renwuLeixing>
  [rules: `rules-${string}`]: string
  [answer: `helpAnswer-${string}`]: AnswerOf<typeof faq>
  certificationQuestions: AnswerOf<typeof certificationQuestions>
  [answer: `certificationAnswer-${string}`]: AnswerOf<typeof certificationAnswer>
  conversations: ImConversation[]
  [chat: `chat-${string}`]: ChatLine[]
  sys_news: NoticesOf<typeof messageUserNotice>
  diy_message: NoticesOf<typeof messageNotice>
  push_message: NoticesOf<typeof messageNew>
  like_page: NoticesOf<typeof messageSupport>
  new_follow: NoticesOf<typeof messageInteraction>
  atMyMessageCache: Listed<MentionNotice>[]
  comment_cache1: NoticesOf<typeof messageComment>
  comment_cache2: NoticesOf<typeof messageComment>
  new_dynamic: PostRecord[]
  managedForums: ManagedForum[]
  [figures: `forum-figures-${string}`]: ForumFigures
  [leaders: `leaders-${string}`]: AnswerOf<typeof forumAdminList>

  mallSections: AnswerOf<typeof getStoreSet>
  schoolSections: AnswerOf<typeof schoolClasses>
  mallWays: AnswerOf<typeof nav>
  schoolWays: AnswerOf<typeof nav>
  [section: `mallGoods${string}`]: GoodsRecord[]
  [section: `schoolGoods${string}`]: GoodsRecord[]
  mallCategories: CategoryRecord[]
  schoolCategories: CategoryRecord[]
  mallHotWords: AnswerOf<typeof getRoutineHotSearch>
  [goods: `product-${string}`]: AnswerOf<typeof getDetails>
  [course: `course-${string}`]: CourseRecord
  [goods: `points-goods-${string}`]: AnswerOf<typeof shopDetails>
  [sale: `flash-sale-${string}`]: AnswerOf<typeof seckillDetail>
  [offer: `group-offer-${string}`]: AnswerOf<typeof combinationDetail>
  groupOffers: GroupOffer[]
  'coupons-mall': AnswerOf<typeof getIssueCouponList>
  'coupons-school': AnswerOf<typeof getCourseCoupons>
  [box: `box-${string}`]: BoxRecord
  [draw: `draw-${string}`]: DrawRecord
  boxesRecommended: BoxRecord[]
  drawsRecommended: DrawRecord[]
  pointsColumns: AnswerOf<typeof shopColumnList>
  scores: AnswerOf<typeof myScore>
  membership: AnswerOf<typeof getMembershipInfo>
  [agreement: `membershipAgreement-${string}`]: { name?: string; content?: string }
  memberGoods: GoodsRecord[]
  memberCourses: GoodsRecord[]
  invitation: AnswerOf<typeof inviteMessage>
  [text: `promotionText-${string}`]: { text?: string }
  rechargeOffer: AnswerOf<typeof getRechargeMeal>
  walletAgreement: AnswerOf<typeof getPaymentAgreement>
  walletHelp: AnswerOf<typeof getPaymentAgreement>
  [bill: `bill-${string}`]: AnswerOf<typeof getOrderDetail>
}

declare const shared: unique symbol
/**
 * No text is of this type. It only leads whoever reads a complaint of the compiler to the table, and lets
 * `npm run types` find where a name is used.
 */
export type NameInSeenAnswers = string & { [shared]: keyof SharedAnswers }

/** The names under which a `Value` is kept. */
export type KeptName<Value> =
  | NameInSeenAnswers
  | { [Name in keyof SeenAnswers]: SeenAnswers[Name] extends Value ? Name : never }[keyof SeenAnswers]
