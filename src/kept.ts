import type { AddressEntry, ParcelShop } from './api/addresses'
import type { TableAdvert } from './api/adverts'
import type { ChannelFeedPage, ChannelRecord } from './api/channels'
import type { createOrderNew } from './api/mall'
import type {
  LoginResult,
  MessageIndexRecord,
  Numeric,
  UserInfo,
  UserPower,
  UserSummary,
} from './api/records'
import type { Id } from './api/reply'
import type { createCourseOrder } from './api/school'
import type { Enrolment } from './features/community/activity/useEnrolment'
import type { CommentDraft } from './features/community/comment-box'
import type { Start } from './features/community/home/lastSeen'
import type { PointsReward } from './features/community/post/management/pointsReward'
import type { TopChoice } from './features/community/post/management/topPlaces'
import type { ProblemDraft } from './features/community/publishing/questionnaire/useProblemForm'
import type { Writing } from './features/community/publishing/writing'
import type { Filling } from './features/community/questionnaire/useFilling'
import type { NewContact } from './features/members/account/newContact'
import type { Application } from './features/members/certification/useApplication'
import type { Visit } from './features/members/login/visit'
import type { ChatWriting } from './features/members/messages/chat/useSendMessage'
import type { TargetDraft } from './features/members/moderation/push/useTargetDraft'
import type { Choice } from './features/members/profile/useBackgroundChoice'
import type { LuckForm } from './features/shop/boxes/useLuck'
import type { SentOrder } from './features/shop/checkout/useDraft'
import type { TipChoice } from './features/shop/payment/tip/useTip'
import type { Receipt } from './features/shop/payment/storePurchase'
import type { CashOut } from './features/shop/promotion/useCashOut'
import type { LessonComment } from './features/shop/school/useLessonComment'
import type { AiState } from './store/ai'
import type { CertificationStep } from './store/choices'
import type { CachedEntry } from './store/keptUntilLogout'
import type { KeptOrder, Payable } from './store/keptOrders'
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
