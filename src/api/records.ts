import type { Flag, Id, RawNumber } from './reply'

/** A count, a limit or an amount. */
export type Numeric = RawNumber

// Members

/** A member as shown beside posts and comments and in people lists. */
export interface UserSummary {
  /** 0 for a nameless writer: they have no card. */
  uid: Id
  /** See `writerOf`. */
  hidden_uid?: Id
  nickname: string
  avatar?: string
  avatar_35?: string
  avatar_64?: string
  avatar_128?: string
  avatar_256?: string
  /** The badge of a certification; on a post's own page it has the second name. */
  icon?: string
  attestation_icon?: string
  /** Certification text. */
  rztx?: string
  /** `new_name` starts with the level's number. */
  grade?: { icon?: string; new_name?: Numeric[] }
  is_red?: Flag
  real_name?: string
  user_position?: string
  is_show_dep?: Flag | boolean
  ip_home?: { region?: string }
  /** Some lists say 2 where others say 1. */
  is_follow?: Numeric
  /** Follows the reader. */
  follow_me?: Flag
  fans?: Numeric
  signature?: string
  /** In people lists: 1 administers the site, any other number but 0 a forum. */
  admin?: Numeric
  /** Ranks in the post's forum; only the number 1 counts. */
  forum_admin_one?: Flag
  forum_admin_two?: Flag
}

/** The logged-in member. */
export interface UserInfo extends UserSummary {
  /** Index into 保密, 男, 女. */
  sex?: Numeric
  add_time?: Numeric
  /** Today's sign-in is done. It is told for one day: see `signed_day`. */
  qiandao?: Flag
  /** The last day on which the member is known to have signed in. */
  signed_day?: number
  exp?: Numeric
  /** Administers at least one forum. */
  is_admin?: Flag
  is_prohibit?: Flag
  draft_count?: Numeric
  /** Members whom they follow. */
  follow?: Numeric
  post_count?: Numeric
  /** Posts, and goods, that they have looked at. */
  history_count?: Numeric
  store_visit_count?: Numeric
  dep_first_name?: string
  user_background?: string
  /** Empty for whoever has bought none. */
  member_info?: Membership
}

export interface Membership {
  id?: Id
  /** It ends at `expire_time`, in seconds. */
  finite?: Flag
  expire_time?: Numeric
}

export interface LoginResult {
  user: UserInfo
  token: string
  /** Seconds since the epoch. */
  token_time: Numeric
  /** Set when the call registered a new account; 1 starts the guides. */
  reg_time?: Numeric
  /** Outside accounts only: 0 when the account existed before. */
  is_new?: Flag
  info?: string
}

type Right =
  | 'send_thread'
  | 'send_weibo'
  | 'send_video'
  | 'sendQuestion'
  | 'sendAnswer'
  /** Only the number 1 allows attachments. */
  | 'upload_file'
  | 'create_circle'
  | 'edit_my_thread'
  | 'edit_thread'
  | 'delete_thread'
  /** Bold title. */
  | 'height_line'
  | 'add_digest'
  | 'recommend'
  | 'set_top'
  // What administrators of forums do
  | 'group_manage'
  | 'audit_visit'
  | 'audit_content'
  | 'forum_prohibit'

type QuestionnaireRight = 'send' | 'audit' | 'result_see' | 'result_edit' | 'anonymous' | 'submit_remind'

export interface UserPower extends Partial<Record<Right, Flag>> {
  questionnaire_power?: Partial<Record<QuestionnaireRight, Flag>>
}

/** What a member may do with posts of one kind. */
export interface SitePower extends Partial<
  Record<
    | 'at_friend'
    | 'at_friend_all'
    | 'nameless_send'
    | 'nameless_comment'
    | 'nameless_comment_dominate'
    | 'close_comment'
    | 'visit_jurisdiction'
    | 'upload_file'
    | 'set_pay_thread'
    | 'message_push'
    | 'set_send_voice',
    Flag
  >
> {
  delete_window_info?: { del_thread_window?: unknown; del_comment_window?: unknown }
}

// Forums and topics

/** What members write: a post, a short post, a video, a questionnaire or a question. */
export type WritingKind = 1 | 2 | 6 | 11 | 12

/** The forum and class chosen for an editor; class 0 is 综合. */
export interface SelectedForum {
  fid: Id
  fname: string
  tid: Id
  tname: string
  logo?: string
}

export interface ForumRecord extends Named {
  /** In some lists beside `id`. */
  fid?: Id
  logo?: string
  logo_src?: string
  logo_src_pc_130?: string
  logo_src_pc_98?: string
  summary?: string
  /** The rules, with emoji codes. */
  content?: string
  /** Below the name. */
  title?: string
  /** Kinds that members publish, joined with commas: post types, with 2 for short posts; "4": nothing. */
  type?: Numeric
  is_member?: Flag
  /** What searches may say in its place. */
  is_follow?: Flag
  /** 0: open, 1: newcomers are reviewed, 2: closed to whoever lacks the right to visit. */
  attribute?: Numeric
  pay_forum_open?: Flag
  /** 1 subscription, 2 bought for good. */
  pay_forum_type?: Numeric
  /** The term of a subscription, in words. */
  date_subscribed?: string
  post_count?: Numeric
  /** Some answers count the members in one field, some in the other. */
  follow_count?: Numeric
  member_count?: Numeric
  essence_count?: Numeric
  is_anonymous?: Flag
  background?: string
  background_pc_1184_300?: string
  background_color?: string
}

/** Holds only what the asked `action` names: one right gives a flag, several give a record each. */
export interface ForumAccessRecord {
  /** 1: may join at once, 0: must apply. */
  audit?: 0 | 1 | { audit?: Flag; fid?: Pick<ForumRecord, 'name' | 'logo'> }
  /** Prompt of the application. */
  audit_message?: string
  /** The forum, in spite of the name. */
  fid?: ForumRecord
  browse_power?: 0 | 1 | { browser_power?: Flag }
  visit?: { visit?: Flag }
  send_thread?: { send_thread?: Flag }
  /** Paid forums only: whether the member has paid. */
  user?: { is_user?: Flag | boolean }
}

export interface TopicRecord {
  id: Id
  title: string
  image?: string
  summary?: string
  view_count?: Numeric
  post_count?: Numeric
  follow_count?: Numeric
  is_follow?: Flag
  /** Started by the reader. */
  is_me?: Flag
  /** The member who started it. */
  uid?: Id
  nickname?: string
  real_name?: string
  is_show_dep?: Flag
}

// Posts and comments

/** How a list shows its posts. */
export interface FeedLook {
  /** 2: in two columns. */
  information_flow_show?: Numeric
  /** 2: videos open in the immersive viewer. */
  video_show_pattern?: Numeric
  /** 1: covers of videos move, on Wi-Fi. */
  video_animated_cover?: Numeric
  /** Videos of this many minutes or more play only once in the immersive viewer. */
  immersion_show_time?: Numeric
}

/** 1 post, 4 news, 6 video, 11 questionnaire, 12 question, 13 and 14 activities. */
export type PostType = 1 | 4 | 6 | 11 | 12 | 13 | 14

export interface Picture {
  image: string
  width?: Numeric
  height?: Numeric
  format?: string
}

export interface Attachment {
  id: Id
  /** With its extension; when missing, `fileName` and `fileFormat` make it up. */
  name?: string
  url?: string
  size?: Numeric
  fileName?: string
  fileFormat?: string
}

/** Goods of the mall or a course of the school, in lists and beside posts. */
export interface GoodsRecord {
  id: Id
  /** Beside posts the small one, in lists of goods the whole one. */
  image_150?: string
  image?: string
  store_name?: string
  /** A course's name. */
  name?: string
  /** Of a course: 0 column, 1 article, 2 audio, 3 video. */
  type?: Numeric
  price?: Numeric
  /** Before a discount. */
  ot_price?: Numeric
  member_price?: Numeric
  /** Members pay `member_price`. */
  is_member_discount?: Flag
  /** Only members may buy it. */
  is_member_goods?: Flag
  is_free?: Flag
  /** Lists say that it is free. */
  free_show?: Flag
  /** Of a course: 1 is money, anything else the site's tokens. */
  cash_type?: Numeric
  /** What the points in the price are called; without any it is all money. */
  jifen_name?: string
  price_project?: { item?: PricePlan[] }
  sales?: Numeric
  stock?: Numeric
  services?: GoodsService[]
  cate_name?: string
  /** Of a course. */
  author?: { nickname?: string }
}

/** One way to pay for goods: in money or tokens, in points, or with some of both. */
export interface PricePlan {
  is_cash?: Flag
  /** 2: `amount` is in the site's tokens. */
  cash_type?: Numeric
  amount?: Numeric
  member_price?: Numeric
  is_jifen?: Flag
  jifen_num?: Numeric
  jifen_name?: string
}

/** What the shop promises with its goods. */
export interface GoodsService {
  id?: Id
  name: string
  icon?: string
  explain?: string
}

/** What somebody who bought it says of it. */
export interface ReviewRecord {
  id: Id
  uid: Id
  nickname?: string
  avatar?: string
  /** Of the author's grade. */
  icon?: string
  /** 1 to 5. */
  product_score?: Numeric
  comment?: string
  pics?: string[]
  /** Seconds. */
  add_time?: Numeric
  user_home?: { region?: string }
  shop_reply?: string
}

/** A member or a department that a text mentions. */
export type Mention = Partial<UserSummary> & { dep_name?: string }

export interface EventSummary {
  id: Id
  title: string
  content?: string
  summary?: string
  address?: string
  view?: Numeric
  is_collect?: Flag
  enroll_start_time?: Numeric
  enroll_end_time?: Numeric
  start_time?: string
  end_time?: string
  /** Where the activity stands, in words. Lists of activities tell it, feeds have only the times. */
  status_value?: string
}

export interface QuestionnaireSummary {
  id?: Id
  title: string
  content?: string
  image?: string
  cover_mode?: string
  /** 1 published, 0 待审核, -1 已删除, -2 已驳回, -3 彻底删除. */
  status?: Numeric
  /** 0: never ends. */
  end_time?: Numeric
  end_time_show?: string
  post_count?: Numeric
  problem_count?: Numeric
  /** The reader has submitted. */
  is_answer?: Flag
  /** 0: none. */
  fid?: Id
  /** Who may answer: 0 everybody, 3 the forum's members, 4 the author's followers, 5 only the author. */
  power_choose?: Numeric
  /** Only its author sees all results. */
  is_show?: Flag
  /** Published without a name. */
  anonymous?: Flag
  /** The questionnaire may be answered without a name. */
  is_anonymous?: Flag
  /** Who has answered may change or delete it. */
  is_edit_power?: Flag
  /** Comments, and those without a name. */
  allow_rely?: Flag
  allow_rely_anonymous?: Flag
  message_type?: Numeric
}

interface WalletState {
  /** 0: not activated. */
  isWalletOpen?: Flag
  walletIosEnough?: Flag
  walletOtherEnough?: Flag
}

interface AnswerLook {
  need_pay?: Flag
  /** 0 free, 1 from the wallet, 2 in the currency `pay_type_name`. */
  pay_type?: Numeric
  pay_type_name?: string
  pay_score?: Numeric
  /** A record for `pay_type` 1, a flag for 2. */
  enough?: 0 | 1 | WalletState
}

export interface PaySet {
  status?: Flag
  content_pay?: Flag
  file_pay?: Flag
  picture_pay?: Flag
  /** Share of the text that is free. */
  content_rate?: Numeric
  /** 0 money, 1 points, 2 tokens. */
  pay_type?: Numeric
  pay_amount?: Numeric
}

/** What of a post is paid for stands in `pay_set`, or else in the record itself. */
export interface PostRecord extends Pick<PaySet, 'content_pay' | 'file_pay' | 'picture_pay'> {
  id: Id
  /** The post's own content entry, which likes name. */
  post_id: Id
  type: PostType
  /** With `type` 1 and as the number 1: a short post. */
  is_weibo?: Flag
  is_announce?: Flag
  /** "HouTai", "PC", "pc", "grab"; anything else is the app. */
  from?: string
  fid?: Id
  class_id?: Id
  /** Id of the first topic. */
  oid?: Id
  qid?: Id

  user: UserSummary
  /** The author's name, on boards. */
  user_nickname?: string
  author_uid?: Id
  /** 0: under the author's name. */
  nameless_id: Id
  is_me?: Flag
  /** An anonymous post of the reader's own. */
  is_del_thread?: Flag

  title?: string
  summary?: string
  /** HTML with emoji codes. */
  content?: string
  /** Bold title, as the number 1 only. */
  high_light?: Flag
  image?: Picture[]
  image_170_170?: Picture[]
  image_112_112?: Picture[]
  /** Pictures in a card's row; 4: none. */
  image_show_type?: Numeric
  cover?: string
  /** "left_and_right": beside the title. */
  cover_mode?: string
  animated_cover?: string
  video_id?: Id
  video_url?: string
  /** Seconds. */
  video_url_time?: Numeric
  video_cover?: string
  /** For shared links. */
  video_cover_pu?: string
  video_cover_size?: [width: Numeric, height: Numeric]
  video_cover_pu_size?: [width: Numeric, height: Numeric]
  video_url_width?: Numeric
  video_url_height?: Numeric
  audio_url?: string
  audio_time?: Numeric
  file?: Attachment[]
  ai_answer_content?: string
  /** `statement` 6: no declaration; `other_statement` 1 to 4: a warning. */
  statement?: { statement?: Numeric; statement_value?: string; other_statement?: Numeric }

  /** A list, but one record in the answer for editing. */
  forum?: ForumRecord[] | ForumRecord
  topic?: string[]
  /** Lists of one record each; the inner list is empty when there are none. */
  product_id?: GoodsRecord[][]
  column_id?: GoodsRecord[][]
  event?: EventSummary
  question?: QuestionnaireSummary
  answer?: {
    show_answer_input?: Flag
    /** `award_type` names the currency. */
    award?: { is_show?: Flag; award_score?: Numeric; award_type?: string }
    can_invite_answer?: Flag
    can_set_look?: Flag
    can_edit?: Flag
  }
  /** Of the bounty: a points type, or 10000 for tokens. */
  award_score_type?: Id
  /** What others pay to read the accepted answer: as above, 20000 for nothing, 0 while it stays closed. */
  look_score_type?: Id
  look_score?: Numeric
  answer_user?: { can_look?: Flag; can_answer?: Flag; look?: AnswerLook }
  accept_answer_id?: Id
  answer_num?: Numeric
  at_user?: Mention[] | '0' | 0
  at_attention_user?: Mention[] | '0' | 0
  at_department?: Mention[] | '0' | 0

  reply_count?: Numeric
  support_count?: Numeric
  view_count?: Numeric
  collect_count?: Numeric
  is_support?: Flag | boolean
  is_collect?: Flag | boolean
  /** As the number 1 only. */
  index_top?: Flag
  is_top?: Flag
  detail_top?: Flag
  personal_top?: Flag
  index_top_end_time?: string
  top_end_time?: string
  detail_top_end_time?: string
  is_essence?: Flag
  is_recommend?: Flag
  is_new?: Flag
  /** 2: waiting for review; -1: drawn without tags and footer. */
  status?: Numeric
  is_close_comment?: Flag
  is_support_reply_nameless?: Flag
  is_show_comment?: Flag
  /** What the reader may switch; only the post's own page is told. */
  comment_power?: { is_close_comment?: Flag; is_support_reply_nameless?: Flag }

  need_pay?: Flag
  pay_set?: PaySet
  /** Tells of points that the site has given the author. */
  reward?: string
  reward_open?: Flag
  reward_user?: { count: Numeric; avatar?: (string | undefined)[] }

  send_time?: string
  /** In words, or in seconds. */
  create_time?: Numeric
  /** Changes with every edit. */
  update_time?: Numeric
  /** Seconds since the epoch. */
  create_new_time?: Numeric
}

type DepartmentMention = Mention & { id?: Id }

/** A post or draft as the back end hands it out to be edited. */
export interface EditablePost
  extends
    Omit<PostRecord, 'image' | 'statement' | 'at_department'>,
    // The draft of a questionnaire is the questionnaire itself.
    Omit<QuestionnaireSummary, keyof PostRecord> {
  /** Drafts hold the bare addresses, those of questionnaires a single one. */
  image?: (Picture | string)[] | string
  class_name?: string
  /** In drafts. */
  class_names?: string
  audio_id?: Id
  video_time?: Numeric
  send_message?: Flag
  /** 0 everybody, 1 followers, 2 only the author, 3 the forum's members. */
  look_jurisdiction?: Numeric
  see_user?: Mention[]
  see_department?: DepartmentMention[]
  at_department?: DepartmentMention[] | '0' | 0
  /** Drafts may say so here, and not in `nameless_id`. */
  is_anonymity?: Flag
  statement?: PostRecord['statement'] & { statement_content?: string }
}

export interface CommentRecord {
  id: Id
  /** The post's id. */
  tid?: Id
  user: UserSummary
  /** The member who wrote the comment: an answer to it goes to them. */
  author_uid?: Id
  user_id?: Id
  /** An anonymous comment of the reader's own. */
  is_postReply_author?: Flag
  /** Whom a floor reply answers; a text as `uid` means that only the nickname is known. */
  to_user?: UserSummary
  nameless_id: Id
  /** HTML with emoji codes. */
  content?: string
  /** Without markup. */
  contentText?: string
  /** Comments on activities have only the addresses. */
  image?: (Picture | string)[]
  /** Their addresses, uncut. */
  image_artwork_master?: string[]
  time?: string
  detail_time?: string
  is_support?: Flag | boolean
  support_count?: Numeric
  is_top?: Flag
  is_accept?: Flag
  /** "author": the author's own follow-up to a question. */
  commentType?: string
  is_at?: Flag
  at_user?: Mention[] | '0' | 0
  at_department?: Mention[] | '0' | 0
  /** Seconds since the epoch. */
  create_new_time?: Numeric
  /** The first floor replies. */
  comment?: CommentRecord[]
  comment_count?: Numeric
}

/** A class, a reason or the like, to be shown or chosen. */
export interface Named {
  id: Id
  name: string
}

/** What a form of the site asks for. */
export interface AskedField {
  field: string
  name: string
  /** The kind of field. One that the app doesn't know takes a typed text. */
  form_type: string
  /** What there is to choose from, one a line. */
  setting?: string
  input_tips?: string
}
