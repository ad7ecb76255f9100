/*
 * Builds the drafts with which a site starts, in the shape of what an editor sends. Seven written
 * rows come first and twelve generated travel notes follow, so the ids run from 1 to 19. Each row
 * gives only what differs from the defaults that seedDrafts fills in.
 */
import { photo, publicFile } from '../pictures'
import { timeAgo } from '../time'

/** Kinds as the drafts box names them: "answer" is a question, "question" a questionnaire. */
export type DraftKind = 'post' | 'weibo' | 'video' | 'answer' | 'question'

export interface Draft {
  id: number
  uid: number
  kind: DraftKind
  /** The post as its editor sent it, with what the drafts box shows. */
  post: {
    type: number
    is_weibo: 0 | 1
    title: string
    content: string
    image: string[]
    video_cover: string
    create_time: string
    from: 'app' | 'pc'
    /**
     * Leaves room for fields that only some kinds have, such as video_id or award_score_type.
     */
    [field: string]: unknown
  }
}

/**
 * The fourth part is spread over the defaults last and so wins: the row with from: 'pc' replaces
 * 'app'.
 */
type Row = [kind: DraftKind, title: string, content: string, more?: Partial<Draft['post']>]

const rows: Row[] = [
  [
    'post',
    '周末去莫干山住了两晚',
    '民宿在半山腰，推开窗就是竹林。第二天早上下了一点小雨，',
    {
      image: [photo('forest', 1200, 800, 4)],
      cover: photo('forest', 1200, 800, 4),
      cover_mode: 'left_and_right',
    },
  ],
  ['post', '', '想写一篇关于租房避坑的，先记几个点：水压、隔音、朝向、房东住不住附近'],
  ['post', '给新手的三条徒步路线', '都在市区两小时以内，适合第一次走十公里的人。', { from: 'pc' }],
  ['weibo', '', '楼下的桂花开了，整条巷子都是香的', { image: [photo('flowers', 900, 1200, 2)] }],
  [
    'video',
    '一分钟看完环湖日出',
    '凌晨四点半出门，值得',
    {
      video_cover: photo('lake', 1080, 1920, 2),
      video_id: 'upright',
      video_url: publicFile('video/upright.mp4'),
      video_time: 10,
      statement: { statement: 5, statement_value: '个人观点，仅供参考' },
    },
  ],
  [
    'answer',
    '阳台朝北，种什么最省心？',
    '每天只有两小时散射光，最好能开花。',
    { answer: { award: { award_score: 20, award_type: '积分' } }, award_score_type: 1 },
  ],
  ['question', '周末活动时间调查', '想了解大家周末什么时候有空', { fid: 0, class_id: 0, class_name: '' }],
]

/**
 * The number that a post of each kind has as its type. Long and short posts share 1 and differ by
 * is_weibo. A new kind needs an entry here, or the lookup in seedDrafts no longer compiles.
 */
const types = { post: 1, weibo: 1, video: 6, answer: 12, question: 11 }

/** The drafts of member 1. There are more posts than fit on one page. */
export const seedDrafts = (): Draft[] =>
  [
    ...rows,
    ...Array.from({ length: 12 }, (_, index): Row => ['post', `旅行手记 第${12 - index}篇`, '待整理']),
  ].map(([kind, title, content, more], index) => ({
    id: index + 1,
    uid: 1,
    kind,
    post: {
      type: types[kind],
      is_weibo: kind === 'weibo' ? 1 : 0,
      title,
      content,
      image: [],
      video_cover: '',
      create_time: timeAgo(35 + index * 1370),
      from: 'app',
      status: 3,
      ...more,
    },
  }))
