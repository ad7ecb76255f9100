/*
 * Supplies sample comments and notices as plain data. `systemNotices` turns two compact tables,
 * `invitations` and `linked`, into `SystemNotice` objects, the invitations first, and builds new
 * objects on each call. `firstTasks` and `siteNotices` are built once, when the module loads, so
 * whoever imports them shares the same objects. The 25 site notices cycle through three texts by
 * `index % 3`, so the lists for title, content and url must keep the same order.
 */
import type { Talk } from './draft'
import { photo } from '../pictures'
import { knownEvents, knownForums, knownPosts } from './known'

/**
 * The sentence has 27 characters and is repeated 8 times, so 216 is the longest result; a greater
 * length still gives 216. The calls with 160 and 161 give texts that differ by one last character.
 */
const long = (length: number) =>
  '今天第一次走这条线，风景比照片里好看，台阶比想象中多。'.repeat(8).slice(0, length)

/** Comments on a post of the ordinary member, so that their notices have every kind of comment. */
export const talkToMember: Talk[] = [
  [4, long(160)],
  [5, long(161)],
  [6, '我也拍到了', { pictures: [1, 2, 3, 4].map(number => photo('mountains', 900, 900, number)) }],
  [7, '求路线[Heart]', [1, '从停车场左边的小路上去', [7, '谢谢！']]],
  [8, '叫上小鹿一起去', { mentions: [1] }],
]

export interface SystemNotice {
  title: string
  content: string
  route: string
  /**
   * Rows of `linked` without a third element leave this undefined, though the key itself is still
   * present on the object.
   */
  link_id?: number | string
  /** The state of an invitation: 0 refused, 1 accepted, 2 open. */
  invite_status?: number
  /** The forum that the member joins by accepting. */
  fid?: number
  /**
   * No notice built here sets this.
   */
  time?: number
}

/** Every page that a notice can lead to. */
const linked: [route: string, title: string, link_id?: number][] = [
  ['thread', '你的帖子被推荐到首页', knownPosts.article],
  ['reply', '你的评论被加精', knownPosts.threeComments],
  ['question_detail', '你的问题有了新回答', knownPosts.questionOpen],
  ['answer_detail', '有人填写了你的问卷', 1],
  ['forum', '你加入的版块更新了规则', knownForums.hiking],
  ['thread_apply', '有帖子等待审核'],
  ['user_apply', '有人申请加入你的版块'],
  ['apply', '有人申请加入你的圈子'],
  ['my', '你的等级提升了'],
  ['qiandao', '今天还没有签到'],
  ['score_log', '积分到账 20 分'],
  ['certification_details', '认证审核通过', 1],
  ['contact_customer_service', '客服回复了你的反馈'],
  ['withdrawal', '提现已到账', 1],
  ['shop_detail', '订单已发货', 1],
  ['store_order', '订单已签收', 1],
  ['store_order_zg', '课程购买成功', 1],
  ['column_details', '你购买的专栏更新了', 1],
  ['shop_order', '积分商品已发货'],
  ['promotion_center', '推广中心上线了'],
  ['promotion_order', '你有新的推广订单'],
  ['promotion_team', '有新成员加入你的团队'],
  ['cash_out', '推广佣金已提现'],
  ['box_order', '盲盒已发货', 1],
  ['loot_order', '夺宝订单已发货', 1],
  ['loot_open', '你参与的夺宝开奖了', 1],
  ['loot_back', '夺宝未中奖，已退回'],
  ['something_new', '来自新版本的通知'],
]

/**
 * One row for each invitation status. Keep the statuses distinct, because `systemNotices` derives
 * `link_id` from them.
 */
const invitations: [invite_status: number, fid: number, content: string][] = [
  [2, knownForums.books, '旧书与猫邀请你加入版块「旧书新读」'],
  [1, knownForums.kitchen, '陈皮邀请你加入版块「厨房日常」'],
  [0, knownForums.cycling, '骑行的阿K邀请你加入版块「单车与远方」'],
]

/**
 * The invitations get the ids 102, 101 and 100, which is 100 plus the status. A second invitation
 * with the same status would therefore share its `link_id` with the first. For `linked` rows the
 * content is made from the title, so a changed title shows up in both.
 */
export const systemNotices = (): SystemNotice[] => [
  ...invitations.map(([invite_status, fid, content]) => ({
    title: '版块邀请',
    content,
    route: 'invite',
    link_id: 100 + invite_status,
    invite_status,
    fid,
  })),
  ...linked.map(([route, title, link_id]) => ({
    title,
    content: `${title}，点击查看详情。`,
    route,
    link_id,
  })),
]

/** The notice for new members. */
export const firstTasks: SystemNotice = {
  title: '新手任务',
  content: '完善资料，再关注几位感兴趣的人，就能领取 50 积分。',
  route: 'qiandao',
}

/** The site's own notices; those without an address lead nowhere. */
export const siteNotices = Array.from({ length: 25 }, (_, index) => ({
  title: ['关于规范交易帖的说明', '社区第二届街拍征集', '周末线下活动报名'][index % 3] ?? '',
  content:
    [
      '交易帖请发到指定版块，标题写明地区和价格。',
      '投稿带上话题即可参加，截止到月底。',
      '名额有限，先到先得。',
    ][index % 3] ?? '',
  url:
    [
      '',
      `/packageA/post-page/post-page?id=${knownPosts.news}`,
      `/packageA/post-page/post-page?activityId=${knownEvents.open}`,
    ][index % 3] ?? '',
}))
