import type { Named, Numeric } from './records'
import type { Flag, Id } from './reply'

type Switch = Flag | boolean

interface PostKind extends Named {
  sign: string
  status: Flag
}

interface LoginMethod {
  sign: string
  status: Flag
  /** New accounts may be made this way. */
  is_register?: Flag
}

/** Reasons and durations that administrators mute a member with. */
interface ProhibitSettings {
  reason: { id: Id; name: string; sort?: Numeric; status?: Flag }[]
  /** `time_type` 1: hours, else days. */
  time: { id: Id; num: Numeric; time_type: Numeric }[]
}

interface CommunitySettings {
  id: Id
  /** The site's word for a forum: read it with `useForumWord`. */
  forum_name?: string
  /** The site's word for a forum's owner: read it with `useLeaderWord`. */
  user_name?: string
  /** Replies that make a post hot. */
  threshold: Numeric
  com_thread_name?: string
  weibo_name?: string
  video_name?: string
  news_name?: string
  /** 2: members are asked before they publish outside all forums. */
  must_choose_forum?: Numeric
  hot_icon?: string
  new_icon?: string
  essence_icon?: string
  recommend_icon?: string
  official_icon?: string
  /** Lists show the first replies. */
  message_show?: Flag
  /** 0: a short post's pictures as a swiper, 1: as a grid. */
  cover_show?: Flag
  reply_tips?: string
}

/** What the operator of a site sets. Fields without "?" have a value before the first answer. */
export interface InitConfig {
  // The site
  website_name: string
  website_logo: string
  logo: string
  is_logo: Switch
  website_logo_show?: string
  login_page_logo: string
  app_name?: string
  default_avatar?: string
  default_female_avatar?: string
  shop_phone: string
  weixin: string
  font_size_choose?: Numeric
  /** Addresses that open in the system browser. */
  url_link_white: string[]
  user_popup: Flag
  popup_all_set?: Flag
  app_logo?: string
  /** Not 0: whoever follows a shared link to a post is invited to the app. */
  app_set_h5?: Numeric
  website_introduce?: string
  /** The introduction starts at the left, else it is centred. */
  synopsis_aligning_way?: Flag
  /** Whom to write to. */
  business_cooperation?: string
  feedback?: string
  /** Under which numbers the site is registered, and where the second one can be looked up. */
  app_icp?: string
  app_gaba?: string
  app_gaba_link?: string
  app_copyright?: string

  // Members and login
  /** By `sign`. */
  login_set: Record<string, Partial<LoginMethod> | undefined>
  /** Outside accounts are offered below the form. */
  third_login?: Flag
  /** Below 2: members register by themselves. */
  register_way?: Numeric
  /** 0: guests may not browse. */
  tourist_visit?: Flag
  /** What an outside account must bind, "0" to "4". */
  other_login_must?: string
  website_connect_open?: Flag
  website_connect_login_page?: string
  dd_auth_crop_id?: string
  fly_app_id?: string
  /** Both on: a new member is asked for an invite code. */
  is_invite: Flag
  invite_open?: Flag
  /** "0": members don't invite others. */
  invite_code?: string
  need_invite: Flag
  code_site: Numeric
  channel_first_page_open: Flag
  recommend_at: Flag
  channel_edit_page_open: Flag
  /** Shortest and longest nickname. */
  nickname_long_small?: Numeric
  nickname_long_big?: Numeric
  organization_set_data?: {
    /** 0 real names, 1 nicknames with the real name, 2 nicknames. */
    organization_show_nickname?: Numeric
    organization_show_post?: Flag
  }
  forum_admin_one: string
  forum_admin_two: string
  /** "2": hidden. */
  ip_show?: string
  /** Behind the name of members who have set no picture. */
  pc_new_set?: { pc_new_user_background?: string }
  membership_is_open?: Flag
  membership_card_name?: string
  membership_card_tag?: string
  membership_card_icon?: string
  membership_card_slogan?: string
  /** Members may write to each other. */
  im_open?: Flag

  // What members are offered
  wallet_open?: Flag
  com_secret_open?: Flag
  /** Activities, and the check of their tickets. */
  event?: Flag
  is_check?: Flag
  is_certification?: Flag
  webhook_power?: Flag
  distribution_pop_background?: string
  /** HTML: how members set up a robot that is told of what is new. */
  message_manage_help?: string

  // Boxes, draws and luck
  box_config?: { box_rule_title?: string; box_rule_link?: { url?: string } }
  loot_config?: { loot_rule_title?: string; loot_rule_link?: { url?: string } }
  today_luck?: {
    /** 0: there is none. */
    today_luck_open?: Flag
    today_luck_tip_title?: string
    today_luck_tip_link?: { url?: string }
  }

  // Posts and comments
  community: CommunitySettings
  /** The directory of forums. Layout 1 is one list, any other a menu of classes. */
  forum_set?: {
    user_forum_is_show?: Flag
    user_can_add_forum?: Flag
    official_h5?: Numeric
    user_forum_h5?: Numeric
  }
  /** A list, or a record keyed by numbers. */
  send_thread_type?: PostKind[] | Record<string, PostKind>
  questionConfig?: {
    vyapi_send_question_open?: Flag
    /** Most characters of a question's title and description. */
    vyapi_question_num?: Numeric
    vyapi_question_content_num?: Numeric
    /** Bounties may be money. */
    award_type?: { open_money?: Flag }
    vyapi_question_look_score_min?: Numeric
    vyapi_question_look_score_max?: Numeric
    vyapi_question_look_money_min?: Numeric
    vyapi_question_look_money_max?: Numeric
  }
  forum_num_limit: Numeric
  forum_content_limit: Numeric
  forum_product_limit: Numeric
  weibo_store_limit: Numeric
  /** Fewest and most characters of a short post. */
  weibo_content_min?: Numeric
  weibo_content_limit?: Numeric
  /** The largest size of a picture, in MB. */
  picture_max?: Numeric
  /** Most attachments of a post. */
  file_max_count?: Numeric
  /** Posts may be sent without a name; the second one: only in forums and classes that allow it. */
  nameless_open?: Flag
  only_nameless_send?: Flag
  video_title: Numeric
  video_content: Numeric
  /** MB; 0: no limit. */
  video_size: Numeric
  /** Posts made before this moment show their pictures apart from the text. */
  editor_end_time?: Numeric
  artificial_audit?: Flag
  /** For how many hours authors may delete what they wrote. */
  del_thread_window?: Numeric
  del_comment_window?: Numeric
  prohibit: ProhibitSettings
  /** 1 newest, 2 hot, 3 oldest. */
  reply_default_sort?: Numeric
  thread_post_count?: Numeric
  /** Not 0: comments take pictures. */
  open_post?: Numeric
  answer_help_site?: string

  // Private messages and notices
  /** The message server: for calls, ending with "/", and for the web socket. */
  im_url?: string
  im_workman_url?: string
  /** How the site calls its own notices. */
  message_name?: string
  message_logo?: string

  // Pictures, videos and sharing
  picture_cdn_url?: string
  picture_customization_url?: string
  picture_magnification?: Numeric
  picture_store_place?: string
  tencent_video_is_open: Switch
  tencent_animated_template_id?: Numeric
  ali_video_is_open?: Switch
  video_default_cover?: string
  /** For columns. */
  falls_video_default_cover?: string
  share_title: string
  share_content: string
  share_picture: string
  /** Not 0: shared titles end with the site's name. */
  share_suffix: Numeric

  // Paying and tipping
  pay_set: { type: string; status: Flag }[]
  wallet_balance_pay?: Flag
  /** 0: nobody buys tokens. */
  token_recharge?: Flag
  /** Where they are sold: 0 on iOS, 1 everywhere. */
  usable_range?: Numeric
  is_balance_withdraw?: Flag
  withdrawal_min_amount?: Numeric
  withdrawal_max_amount?: Numeric
  /** Percent. */
  withdrawal_service_charge?: Numeric
  /** Income from selling may go into the wallet. */
  withdraw_to_wallet?: Flag
  wallet_agreement_content?: string
  /** The accounts that payment apps pay into, by their name. */
  user_pay?: { bus: string; status: Flag }[]
  shop: Flag
  /** On posters of goods: the shop's mark, and a line about it. */
  agent_share_config_logo?: string
  agent_share_config_title?: string
  token_name: string
  /** Most pieces of one thing that a member may buy; 0 or empty: no limit. */
  cart_limit?: Numeric
  /** "1": goods have price plans, which may want points. */
  group_payment_is_open?: Flag
  com_thread_pay_score?: string
  com_thread_pay_score_name: string
  /** Posts may be paid for; platforms in one text, with commas. */
  com_thread_pay_open?: Flag
  com_thread_pay_platform?: string
  /** What posts can be paid with: "rmb", "score", "token", with commas. */
  com_thread_pay_type_ios?: string
  com_thread_pay_type_other?: string
  reward_open?: Flag
  reward_single_min?: Numeric
  reward_single_max?: Numeric
  /** Lists in one text, with commas: "rmb", "token", "score"; platforms. */
  reward_type_other?: string
  reward_use_range?: string
  reward_score_type?: string
  reward_score_type_name: string
  /** HTML. */
  reward_points_rules?: string
}

export type SentList<Item> = Item[] | Record<string, Item> | false

/** A record of lists as it is sent. */
type Sent<Lists extends Partial<Record<keyof Lists, unknown[]>>> = {
  [Name in keyof Lists]?: SentList<NonNullable<Lists[Name]>[number]>
}
type Lists = Pick<InitConfig, 'pay_set' | 'user_pay' | 'url_link_white'>

/** The record as it is sent: whatever is empty is missing, and the login methods are a list. */
export type InitConfigAnswer = Partial<
  Omit<InitConfig, 'login_set' | 'community' | 'prohibit' | keyof Lists>
> &
  Sent<Lists> & {
    website_name: string
    community?: Partial<CommunitySettings>
    login_set?: SentList<LoginMethod>
    prohibit?: Sent<ProhibitSettings>
  }
