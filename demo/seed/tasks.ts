/*
 * Holds the tasks of the demo site as plain data: what each asks for, where the app leads the
 * member for it, and what it gives. `icon` and `publicFile` build the addresses of pictures and
 * pages while the module loads, and nothing else is worked out here. The array is made once and
 * shared by whatever imports it, so a member's progress has to be kept elsewhere.
 */
import { icon, publicFile } from '../pictures'
import type { Sums } from '../sums'

export interface Task {
  /** 1 daily, 2 weekly, 3 for new members, 4 advanced. */
  kind: 1 | 2 | 3 | 4
  /**
   * Differs for each task in the list. That of `fangwen` is also written into its own `url`, so
   * the two change together.
   */
  flag: string
  name: string
  /**
   * Some texts name the count or the points, as the 30 of `ziliao`; keep them in step with
   * `require` and `gives`.
   */
  explain: string
  icon: string
  /**
   * Usually a count, but `dengji` puts the level to reach here. `pinglun` has the string '2', so
   * convert before calculating or comparing strictly.
   */
  require: number | string
  /**
   * A path in the app, or three parts split by "|" with the path last, as for `pinglun`. Tasks
   * done by watching a video have none.
   */
  url?: string
  adv_id?: string
  /** How often members who aren't new have done it on the first day. */
  done?: number
  gives: Sums
}

/** There are no weekly ones. */
export const tasks: Task[] = [
  {
    kind: 1,
    flag: 'dianzan',
    name: '点赞内容',
    explain: '为喜欢的帖子点赞，每日 2 次',
    icon: icon('task-like.png'),
    require: 2,
    url: '/packageA/forum-detail/normal?fid=3',
    gives: { score1: 6 },
  },
  {
    kind: 1,
    flag: 'pinglun',
    name: '参与讨论',
    explain: '发表友善的评论，每日 2 次',
    icon: icon('weibo.png'),
    require: '2',
    url: '版块|户外徒步|/packageA/forum-detail/normal?fid=1',
    done: 1,
    gives: { exp: 20 },
  },
  {
    kind: 1,
    flag: 'guankanguanggao',
    name: '观看视频广告',
    explain: '看完 2 段视频领取积分',
    icon: icon('video.png'),
    require: 2,
    adv_id: 'reward-1',
    gives: { score1: 10 },
  },
  {
    kind: 1,
    flag: 'REWARD_VIDEO_1',
    name: '激励视频',
    explain: '',
    icon: '',
    require: 1,
    gives: { score1: 10 },
  },
  {
    kind: 1,
    flag: 'fangwen',
    name: '了解社区公约',
    explain: '打开网页并停留片刻',
    icon: icon('task-web.png'),
    require: 1,
    // Not encoded, as operators write addresses.
    url: `/user/sign-in/webview?flag=fangwen&url=${publicFile('page/社区公约.html')}`,
    gives: { score2: 1 },
  },
  {
    kind: 1,
    flag: 'liulan',
    name: '浏览帖子',
    explain: '每日阅读 3 篇帖子',
    icon: icon('thread.png'),
    require: 3,
    url: '/pages/index/index',
    done: 3,
    gives: { score1: 3 },
  },
  {
    kind: 1,
    flag: 'fenxiang',
    name: '分享内容',
    explain: '把好内容分享给朋友，每日 3 次',
    icon: icon('task-share.png'),
    require: 3,
    url: '/pages/index/index',
    done: 3,
    gives: { score1: 3 },
  },
  {
    kind: 3,
    flag: 'ziliao',
    name: '完善个人资料',
    explain: '设置头像和简介，得 30 积分',
    icon: icon('task-profile.png'),
    require: 1,
    url: '/packageA/ucard/ucard-edit',
    done: 1,
    gives: { score1: 30 },
  },
  {
    kind: 3,
    flag: 'guanzhu',
    name: '关注感兴趣的人',
    explain: '关注 3 位成员，得 20 积分',
    icon: icon('nav-circle.png'),
    require: 3,
    url: '/packageA/ucenter-list/recommended-users',
    done: 3,
    gives: { score1: 20 },
  },
  {
    kind: 4,
    flag: 'renzheng',
    name: '完成社区认证',
    explain: '认证后名字旁会显示专属标识',
    icon: icon('nav-sign.png'),
    require: 1,
    url: '/packageC/renzheng/index',
    gives: { score2: 10 },
  },
  {
    kind: 4,
    flag: 'dengji',
    name: '成长为 10 级会员',
    explain: '参与社区生活，积累经验',
    icon: icon('nav-ranking.png'),
    require: 10,
    url: '/pages/user/index',
    gives: { score2: 10 },
  },
]
