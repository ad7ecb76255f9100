import { administers, type ForumRanks } from '@/api/forums'
import { isNamed, writerOf } from '@/api/nameless'
import { isFilm, isMarked, isQuestion } from '@/api/recordRules'
import type { PostRecord, SitePower, UserPower } from '@/api/records'
import { type Flag, type Id, isOn, isSameId } from '@/api/reply'
import { writingKindOf } from '@/ui/publishing/postKinds'

/** A post, and what is known of the member who opens its menu. */
export interface Situation {
  post: PostRecord
  /** Missing for a guest. */
  uid?: Id
  /** What the member is in the post's forum. */
  ranks: ForumRanks
  power: UserPower
  sitePower: SitePower
  /** The author wrote it too long ago to delete it. */
  isExpired: boolean
  canTranslate: boolean
  /** The menu belongs to a list, not to the page of a post. */
  isInList: boolean
  /** In a list of messages: there the switches for comments have rules of their own. */
  messageForm?: boolean
}

type ReaderAction =
  | 'translate'
  | 'collect'
  | 'edit'
  | 'delete'
  | 'report'
  | 'recommend'
  | 'home'
  | 'comments'
  | 'invite'
  | 'onlookers'
  | 'personalTop'
type AdminAction = 'top' | 'essence' | 'points' | 'adminDelete' | 'bold' | 'mute' | 'move'
export type ManageAction = ReaderAction | AdminAction

export interface MenuItem {
  action: ManageAction
  text: string
  icon: string
  /** What the entry switches is on. */
  isOn?: boolean
}

type Row = [shown: boolean, action: ManageAction, text: string, icon: string, isOn?: boolean]

const offered = (rows: Row[]): MenuItem[] =>
  rows.flatMap(([shown, action, text, icon, isOn]) => (shown ? { action, text, icon, isOn } : []))

type Seen = Pick<Situation, 'post' | 'uid'>
const isAuthor = ({ post, uid }: Seen) => isSameId(uid, writerOf(post))

/** Whether the member wrote the post. The back end hides the author of an anonymous one, but tells this. */
export const isOwnPost = (seen: Seen) => (isNamed(seen.post) ? isAuthor(seen) : isOn(seen.post.is_del_thread))

const mayRecommend = ({ ranks }: Situation) => administers(ranks) || isOn(ranks.channel_admin)

/** Whether there is anything to switch: otherwise the sheet would be empty. */
const maySwitchComments = (situation: Situation) =>
  !isQuestion(situation.post) && commentSwitches(situation).length > 0

/** Videos are never edited. Activities and news have no editor here: that of posts would make posts of them. */
const isEditable = (post: PostRecord) => !isFilm(post) && !!writingKindOf(post.type)

const isPaid = (post: PostRecord) => {
  const { content_pay, file_pay, picture_pay } = post.pay_set ?? post
  return [content_pay, file_pay, picture_pay].some(isOn)
}

/** What readers and the author may do. */
export function postMenu(situation: Situation) {
  const { post, power, isExpired, canTranslate, isInList } = situation
  const own = isOwnPost(situation)
  const { from = '', answer } = post
  const asked = isQuestion(post) ? answer : undefined
  const collected = isMarked(post, 'collect')
  const topped = isOn(post.personal_top)
  const isElsewhere = from === 'HouTai' || from.toLowerCase() === 'pc'
  const mayEdit =
    isEditable(post) && !isElsewhere && isOn(power.edit_my_thread) && (!answer || isOn(answer.can_edit))
  const isTooLate = isExpired && isAuthor(situation) && !mayRecommend(situation)

  return offered([
    [canTranslate, 'translate', '翻译', 'fluent--translate-24-filled'],
    [true, 'collect', collected ? '已收藏' : '收藏', 'fluent--star-24-filled', collected],
    [own && mayEdit, 'edit', '编辑', 'fluent--pen-24-filled'],
    [own && !isTooLate, 'delete', '删除', 'fluent--delete-24-filled'],
    [!isAuthor(situation), 'report', '举报', 'fluent--warning-24-filled'],
    [mayRecommend(situation), 'recommend', '频道推荐', 'fluent--grid-24-filled'],
    [!isInList, 'home', '返回首页', 'fluent--home-24-filled'],
    [own && maySwitchComments(situation), 'comments', '评论设置', 'fluent--chat-24-filled'],
    [isOn(asked?.can_invite_answer), 'invite', '邀请回答', 'fluent--person-add-24-filled'],
    [own && isOn(asked?.can_set_look), 'onlookers', '围观设置', 'fluent--people-settings-24-filled'],
    [own && !isInList, 'personalTop', topped ? '已置顶' : '置顶主页', 'fluent--pin-24-filled', topped],
  ])
}

/** What the administrators of the post's forum may do. */
export function adminMenu(situation: Situation) {
  if (!administers(situation.ranks)) return []
  const { post, power } = situation
  const { from = '', question } = post
  const author = isAuthor(situation)
  const topped = [post.index_top, post.is_top, post.detail_top].some(isOn)
  const essence = isOn(post.is_essence)
  const bold = isOn(post.high_light)
  const isFixed = !isEditable(post) || from === 'HouTai' || /pc/i.test(from) || isOn(question?.status)
  const mayEdit = isOn(power.edit_my_thread) && isOn(power.edit_thread) && (author || !isPaid(post))

  return offered([
    [true, 'top', topped ? '已置顶' : '置顶', 'fluent--pin-24-filled', topped],
    [
      isOn(power.add_digest),
      'essence',
      essence ? '已加精' : '加精',
      'fluent--ribbon-star-24-filled',
      essence,
    ],
    [true, 'points', '积分奖励', 'fluent--coin-stack-24-filled'],
    [!isFixed && mayEdit, 'edit', '编辑', 'fluent--pen-24-filled'],
    // Administrators delete their own posts by the usual entry.
    [
      isOn(power.delete_thread) && (isQuestion(post) || !author),
      'adminDelete',
      '删帖',
      'fluent--delete-24-filled',
    ],
    [isOn(power.height_line), 'bold', bold ? '已加粗' : '标题加粗', 'fluent--text-field-24-filled', bold],
    [isNamed(post), 'mute', '禁言', 'fluent--megaphone-off-24-filled'],
    [maySwitchComments(situation), 'comments', '评论设置', 'fluent--chat-24-filled'],
    [true, 'move', '移帖', 'fluent--arrow-swap-24-filled'],
  ])
}

export const eventMenu = (isCollected: boolean) =>
  offered([
    [true, 'home', '返回首页', 'fluent--home-24-filled'],
    [true, 'collect', isCollected ? '已收藏' : '收藏', 'fluent--star-24-filled', isCollected],
  ])

export interface CommentSwitch {
  field: 'is_close_comment' | 'is_support_reply_nameless'
  name: string
  value: 0 | 1
}

/** The switches behind 评论设置. */
export function commentSwitches({ post, sitePower, messageForm = false }: Situation): CommentSwitch[] {
  const { close_comment, nameless_comment, nameless_comment_dominate } = sitePower
  const { is_close_comment, is_support_reply_nameless } = post.comment_power ?? {}
  const isOpen = isOn(post.is_close_comment)
  const isSet = messageForm ? (flag?: Flag) => flag?.valueOf() === 1 : isOn
  const row = (field: CommentSwitch['field'], what: string): CommentSwitch => {
    const on = isOn(post[field])
    return { field, name: `${on ? '关闭' : '开启'}${what}`, value: on ? 0 : 1 }
  }
  const all = isSet(close_comment) && isSet(is_close_comment)
  const nameless =
    isOpen &&
    isOn(nameless_comment) &&
    isOn(is_support_reply_nameless) &&
    isOn(nameless_comment_dominate) !== messageForm
  return [
    ...(all ? [row('is_close_comment', '所有评论')] : []),
    ...(nameless ? [row('is_support_reply_nameless', '匿名评论')] : []),
  ]
}
