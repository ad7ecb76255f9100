/*
 * Checks which entries the menus of a post offer, and in what order, for readers, authors and
 * administrators. A situation joins the post, the member's id, ranks and rights, and the place
 * where the menu opens. Rows are made from a few base situations, changed by helpers that swap the
 * post, and the texts of the entries are compared with a list parted by spaces.
 */
import { expect, test } from 'vitest'
import type { PostRecord } from '@/api/records'
import { adminMenu, commentSwitches, postMenu, type Situation } from './manageMenu'

const post: PostRecord = {
  id: 1,
  post_id: 1,
  type: 1,
  user: { uid: 7, nickname: '', avatar: '' },
  nameless_id: 0,
  title: '',
  summary: '',
  reply_count: 0,
  support_count: 0,
}
/**
 * Member 8 looks at a post by member 7. The right to close comments is there from the start, but
 * shows in the menu only once the post has a `comment_power` that allows it.
 */
const reader: Situation = {
  post,
  uid: 8,
  ranks: {},
  power: { edit_my_thread: 1 },
  sitePower: { close_comment: 1 },
  isExpired: false,
  canTranslate: false,
  isInList: false,
}
const power = { edit_my_thread: 1, edit_thread: 1, delete_thread: 1, height_line: 1, add_digest: 1 } as const
/**
 * The id is a text here and a number in the post, and still has to make the member its author.
 */
const author = { ...reader, uid: '7' }
const admin: Situation = { ...reader, ranks: { forum_admin: 1 }, power }
const writingAdmin = { ...admin, uid: 7 }

/**
 * Takes the fields first and the situation second, so that one kind of post can be tried with
 * several members. The post is built afresh from the plain one: applying two of these in turn
 * keeps only the fields of the last.
 */
const its =
  (fields: Partial<PostRecord>) =>
  (situation: Situation): Situation => ({ ...situation, post: { ...post, ...fields } })
const video = its({ type: 6 })
const switchable = its({ comment_power: { is_close_comment: 1 } })
const answer = { can_invite_answer: 1, can_set_look: 1, can_edit: 1 } as const
/**
 * Allows comments to be closed, as `switchable` does, yet the rows for questions expect no 评论设置.
 */
const question = its({ type: 12, answer, comment_power: { is_close_comment: 1 } })
/**
 * With 0 for the writer's id, nobody can be recognised as the author by comparing ids.
 */
const anonymous = its({ nameless_id: 5, user: { ...post.user, uid: 0 } })
/**
 * `is_del_thread` is what tells the writer here, as the id can't. The row with it expects editing
 * and deletion for member 8 even after the time has run out, and 举报 remains.
 */
const ownAnonymous = its({ nameless_id: 5, is_del_thread: 1, user: { ...post.user, uid: 0 } })

// Being too late costs an author 删除 but not 编辑, while an administrator keeps both for an old post
// of their own. Editing also goes for videos, activities and posts from a computer, whatever the
// rights say.
test.each([
  ['a guest', { ...reader, uid: undefined }, '收藏 举报 返回首页'],
  ['a reader', reader, '收藏 举报 返回首页'],
  ['a reader in a list, with the AI', { ...reader, isInList: true, canTranslate: true }, '翻译 收藏 举报'],
  ['a reader who has collected it', its({ is_collect: 1 })(reader), '已收藏 举报 返回首页'],
  ['a reader of a question', question(reader), '收藏 举报 返回首页 邀请回答'],
  ['the author', author, '收藏 编辑 删除 返回首页 置顶主页'],
  ['the author in a list', { ...author, isInList: true }, '收藏 编辑 删除'],
  [
    'the author, of a post on their own page',
    its({ personal_top: 1 })(author),
    '收藏 编辑 删除 返回首页 已置顶',
  ],
  ['the author, too late', { ...author, isExpired: true }, '收藏 编辑 返回首页 置顶主页'],
  ['the author who may not edit', { ...author, power: {} }, '收藏 删除 返回首页 置顶主页'],
  ['the author of a video', video(author), '收藏 删除 返回首页 置顶主页'],
  ['the organiser of an activity', its({ type: 13 })(author), '收藏 删除 返回首页 置顶主页'],
  ['the author of a post from a computer', its({ from: 'pc' })(author), '收藏 删除 返回首页 置顶主页'],
  ['the author, with a say about comments', switchable(author), '收藏 编辑 删除 返回首页 评论设置 置顶主页'],
  ['the asker', question(author), '收藏 编辑 删除 返回首页 邀请回答 围观设置 置顶主页'],
  [
    'the asker once it is settled',
    its({ type: 12, answer: { can_set_look: 1 } })(author),
    '收藏 删除 返回首页 围观设置 置顶主页',
  ],
  ['a reader of an anonymous post', anonymous(reader), '收藏 举报 返回首页'],
  [
    'the author of an anonymous post, however old',
    ownAnonymous({ ...reader, isExpired: true }),
    '收藏 编辑 删除 举报 返回首页 置顶主页',
  ],
  ['an administrator of channels', { ...reader, ranks: { channel_admin: 1 } }, '收藏 举报 频道推荐 返回首页'],
  [
    'an administrator, of their own old post',
    { ...writingAdmin, isExpired: true },
    '收藏 编辑 删除 频道推荐 返回首页 置顶主页',
  ],
] satisfies [string, Situation, string][])('%s is offered', (_, situation, offered) => {
  expect(postMenu(situation).map(({ text }) => text)).toEqual(offered.split(' '))
})

// Without further rights 加精, 编辑, 删帖 and 标题加粗 go, while the other four come with the rank. A paid
// post of somebody else loses 编辑 and one's own loses 删帖. An anonymous post has no 禁言.
test.each([
  ['readers', reader, ''],
  ['authors', author, ''],
  ['administrators of channels', { ...reader, ranks: { channel_admin: 1 } }, ''],
  ['administrators', admin, '置顶 加精 积分奖励 编辑 删帖 标题加粗 禁言 移帖'],
  [
    'administrators of all forums',
    { ...admin, ranks: { forum_super_admin: '1' } },
    '置顶 加精 积分奖励 编辑 删帖 标题加粗 禁言 移帖',
  ],
  ['administrators without further rights', { ...admin, power: {} }, '置顶 积分奖励 禁言 移帖'],
  ['administrators, of news', its({ type: 4 })(admin), '置顶 加精 积分奖励 删帖 标题加粗 禁言 移帖'],
  ['administrators, of a video', video(admin), '置顶 加精 积分奖励 删帖 标题加粗 禁言 移帖'],
  [
    'administrators, of a post from a computer',
    its({ from: 'pc-web' })(admin),
    '置顶 加精 积分奖励 删帖 标题加粗 禁言 移帖',
  ],
  [
    'administrators, of what stands out already',
    its({ detail_top: 1, is_essence: 1, high_light: 1 })(admin),
    '已置顶 已加精 积分奖励 编辑 删帖 已加粗 禁言 移帖',
  ],
  [
    'administrators, of a paid post',
    its({ pay_set: { file_pay: 1 } })(admin),
    '置顶 加精 积分奖励 删帖 标题加粗 禁言 移帖',
  ],
  [
    'administrators, of their own paid post',
    its({ content_pay: 1 })(writingAdmin),
    '置顶 加精 积分奖励 编辑 标题加粗 禁言 移帖',
  ],
  ['administrators, of an anonymous post', anonymous(admin), '置顶 加精 积分奖励 编辑 删帖 标题加粗 移帖'],
  [
    'administrators, with a say about comments',
    switchable(admin),
    '置顶 加精 积分奖励 编辑 删帖 标题加粗 禁言 评论设置 移帖',
  ],
  [
    'administrators, of their own question',
    question(writingAdmin),
    '置顶 加精 积分奖励 编辑 删帖 标题加粗 禁言 移帖',
  ],
  [
    'administrators, of a questionnaire',
    its({ type: 11, question: { title: '', status: 1 } })(admin),
    '置顶 加精 积分奖励 删帖 标题加粗 禁言 移帖',
  ],
] satisfies [string, Situation, string][])('%s manage', (_, situation, offered) => {
  // Joined, where the test above splits: splitting the empty text that readers and authors expect
  // would give a list with one empty entry, not an empty list.
  expect(
    adminMenu(situation)
      .map(({ text }) => text)
      .join(' '),
  ).toBe(offered)
})

const rights = { close_comment: 1, nameless_comment: 1, nameless_comment_dominate: 1 } as const
/**
 * Mind the outer `is_close_comment`: 1 goes with open comments and offers to close them, 0 offers
 * to open them. The inner one permits the switch.
 */
const open = {
  is_close_comment: 1,
  comment_power: { is_close_comment: 1, is_support_reply_nameless: 1 },
} as const

// In lists of messages `nameless_comment_dominate` takes the anonymous switch away when 1 and
// leaves it when 0. Closed comments leave only the switch that opens them. A right sent as "1"
// counts on the post's own menu but not in lists of messages.
test.each([
  ['both', rights, open, false, '关闭所有评论 开启匿名评论'],
  ['one in lists of messages', rights, open, true, '关闭所有评论'],
  [
    'both in lists of messages',
    { ...rights, nameless_comment_dominate: 0 },
    open,
    true,
    '关闭所有评论 开启匿名评论',
  ],
  ['one when comments are closed', rights, { ...open, is_close_comment: 0 }, false, '开启所有评论'],
  ['a right sent as a text', { close_comment: '1' }, open, false, '关闭所有评论'],
  ['no such text in lists of messages', { close_comment: '1' }, open, true, ''],
] satisfies [string, Situation['sitePower'], Partial<PostRecord>, boolean, string][])(
  'switches for comments: %s',
  (_, sitePower, fields, messageForm, offered) => {
    const situation = its(fields)({ ...author, sitePower, messageForm })
    const names = commentSwitches(situation).map(({ name }) => name)
    expect(names.join(' ')).toBe(offered)
    // The entry that leads to the switches appears exactly when there is at least one of them, so
    // it never opens onto nothing.
    expect(postMenu(situation).some(({ action }) => action === 'comments')).toBe(offered !== '')
  },
)
