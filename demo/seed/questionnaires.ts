/*
 * Builds the questionnaires that the demo starts with, along with plausible submissions. Short
 * plans describe the questions and who answered; planned() joins each with its post, numbers the
 * questions and has answerTo() draw every answer from one random source per questionnaire. Owner,
 * forum and creation time come from the post, so the posts must exist before seedQuestionnaires()
 * is called. newQuestionnaire() provides the blank record underneath, and it is exported for use
 * elsewhere too.
 */
import type { Problem, ProblemOption, StoredAnswer } from '@/api/questionnaires'
import { addressOf, chance, photo, square } from './draft'
import { knownMembers, knownPosts as post } from './known'
import { isNew, members } from './members'
import type { Post } from './records'
import { onDay } from '../time'

export interface Questionnaire {
  id: number
  by: number
  /** The id of its post. Missing until it is published. */
  post?: number
  title: string
  content: string
  image: string
  cover_mode: string
  fid: number
  class_id: number
  /**
   * In milliseconds, like ends and the time of a submission, since they are compared with and
   * derived from Date.now().
   */
  created: number
  /** 0: never. */
  ends: number
  /**
   * The intersection makes the id mandatory, because submissions refer to their questions by it.
   */
  problems: (Problem & { id: number })[]
  submissions: Submission[]
  /** Who may answer: 0 everybody, 3 the forum's members, 4 the author's followers, 5 only the author. */
  power_choose: number
  /** If there are any, only their members may answer. */
  departments: number[]
  users: number[]
  /** Only its author sees all results. */
  is_show: boolean
  anonymous: boolean
  is_anonymous: boolean
  is_edit_power: boolean
  allow_rely: boolean
  allow_rely_anonymous: boolean
  message_type: number
}

export interface Submission {
  id: number
  by: number
  anonymous: boolean
  time: number
  /** By question. */
  answers: Map<number, StoredAnswer>
}

/**
 * Every call creates its own arrays, so filling one questionnaire never changes another.
 */
export const newQuestionnaire = (id: number, by: number): Questionnaire => ({
  id,
  by,
  title: '',
  content: '',
  image: '',
  cover_mode: 'left_and_right',
  fid: 0,
  class_id: 0,
  created: Date.now(),
  ends: 0,
  problems: [],
  submissions: [],
  power_choose: 0,
  departments: [],
  users: [],
  is_show: false,
  anonymous: false,
  is_anonymous: false,
  is_edit_power: false,
  allow_rely: true,
  allow_rely_anonymous: false,
  message_type: 0,
})

/**
 * A question before it has its id, which planned() assigns. The words are sample answers and are
 * removed before the question is stored.
 */
type Question = Omit<Problem, 'id'> & { words?: string[] }

/**
 * Plain strings become options without an image. Since more is spread last, it can replace any
 * default, such as is_required or the type.
 */
const choice = (title: string, options: (string | ProblemOption)[], more?: Partial<Question>): Question => ({
  type: 0,
  title,
  image: '',
  is_required: 1,
  option: options.map(option => (typeof option === 'string' ? { value: option, image: '' } : option)),
  ...more,
})
/**
 * Passed as more to choice() to allow several answers; as const keeps the type at the literal 1
 * instead of number.
 */
const several = { type: 1 } as const
/**
 * Without sample words, every answer drawn for the question is empty.
 */
const text = (title: string, ...words: string[]): Question => ({
  type: 2,
  title,
  image: '',
  is_required: 0,
  words,
})
const stars = (title: string, score_max = 5): Question => ({
  type: 3,
  title,
  image: '',
  is_required: 0,
  score_max,
})

/** An answer to a question. Not everybody writes a text. */
function answerTo(
  { type, option = [], score_max, words = [] }: Question,
  random: () => number,
): StoredAnswer {
  // Options are counted from 1, and answers store these places, not the wording.
  const places = option.map((_, index) => index + 1)
  // The exponent favours the early options: with four of them, a draw of 0.5 becomes about 0.33,
  // times 4 is 1.32, rounded up to place 2. A draw of exactly 0 would give place 0, hence the
  // fallback to 1.
  if (Number(type) === 0) return Math.ceil(random() ** 1.6 * places.length) || 1
  // Each place is drawn separately, with a chance of 70% for the first, about 49% for the second
  // and 35% for the fourth. The result is a string such as '1,3'; if nothing was picked, it is
  // '1'.
  if (Number(type) === 1) return places.filter(place => random() < 0.7 / place ** 0.5).join() || '1'
  // Scores stay in the upper half: out of 5, a draw of 0 gives 3 and a draw of 0.5 gives 3.75,
  // rounded up to 4.
  if (Number(type) === 3) return Math.ceil(Number(score_max) * (0.5 + random() / 2))
  // The index runs over twice the number of words, so about half of the draws miss and leave the
  // text empty. With three words, 0 to 2 hit and 3 to 5 don't.
  const word = words[Math.floor(random() * words.length * 2)]
  return word ? [word] : ''
}

const day = 86_400_000

/**
 * The id is required because the ids of questions and submissions are computed from it.
 */
interface Plan extends Partial<Questionnaire> {
  id: number
  questions: Question[]
  answeredBy?: number[]
}

/** Makes a questionnaire. Without a post it is a draft of the ordinary member. */
function planned({ questions, answeredBy = [], ...more }: Plan, post?: Post): Questionnaire {
  // All submissions draw from this one generator in turn, so adding a person or a question shifts
  // the draws of those that follow.
  const random = chance(more.id)
  const created = post?.time ?? Date.now() - 3 * day
  // Nobody answers after the end or in the future; an end of 0 means never and leaves the present
  // moment.
  const last = more.ends ? Math.min(more.ends, Date.now()) : Date.now()
  // Ids are the questionnaire's times ten plus the place: 301 has 3011 to 3015. The answers below
  // use the same formula and must change with it. An eleventh question would get 3021, the first
  // id of 302.
  const problems = questions.map(({ words: _, ...question }, index) => ({
    ...question,
    id: more.id * 10 + index + 1,
  }))
  // Order matters: blank defaults, then derived values, then the plan, which wins. Submission
  // times divide the span evenly without touching its ends, so four answers fall at 20, 40, 60 and
  // 80 per cent.
  return {
    ...newQuestionnaire(more.id, post?.by ?? knownMembers.member),
    fid: post?.forums[0] ?? 0,
    created,
    problems,
    submissions: answeredBy.map((by, index) => ({
      id: more.id * 100 + index + 1,
      by,
      anonymous: false,
      time: created + ((last - created) * (index + 1)) / (answeredBy.length + 1),
      answers: new Map(
        questions.map((question, place) => [more.id * 10 + place + 1, answerTo(question, random)]),
      ),
    })),
    ...more,
  }
}

/** Twelve of the eighteen volunteers, and everybody outside the organisation who isn't new. */
const manyMembers = members
  .filter(member => member.uid > 1 && !isNew(member) && ![3, 4, 5, 8, 10, 11].includes(member.uid))
  .map(({ uid }) => uid)

/**
 * Dates given through onDay() are worked out on each call, not on loading.
 */
export function seedQuestionnaires(posts: Post[]): Questionnaire[] {
  const plans: Plan[] = [
    {
      id: 301,
      post: post.questionnaireOpen,
      title: '你希望社区每月办一次什么活动？',
      content: '一共五道题，两分钟就能填完。结果会公布在公告里。',
      image: addressOf(photo('city', 7)),
      ends: onDay(9, 20),
      is_anonymous: true,
      is_edit_power: true,
      questions: [
        choice('你最想参加哪一类活动？', ['夜跑', '换书市集', '摄影散步', '一起做饭']),
        choice('哪些时间你有空？', ['周六白天', '周日白天', '工作日晚上', '周六晚上'], several),
        choice(
          '海报用哪一张？',
          [
            { value: '湖边的傍晚', image: addressOf(square('lake', 6)) },
            { value: '亮着灯的街', image: addressOf(square('night', 2)) },
            { value: '都不喜欢', image: addressOf(square('sky', 3)) },
          ],
          { is_required: 0 },
        ),
        { ...stars('去年的市集，你打几分？'), image: addressOf(photo('street', 5)) },
        text('还有什么想对我们说的？', '希望有遮阳的地方', '早点公布时间，好调班', '可以带狗吗？'),
      ],
      answeredBy: [24, 27, 12, 20, 5, 8, 16, 22, 10, 4, 15, 23],
    },
    {
      id: 302,
      post: post.questionnaireEnded,
      title: '大家现在用多大的屏幕刷社区？',
      content: '帮我们决定字该放多大。',
      ends: onDay(-5, 20),
      questions: [
        choice('你的手机屏幕多大？', ['6.1 英寸左右', '6.7 英寸以上', '5.5 英寸以下', '折叠屏']),
        stars('现在的字，读起来有多舒服？'),
        text('哪里的字看不清？', '评论里的时间太小了', '标签'),
      ],
      answeredBy: [13, 4, 9, 12, 15, 18, 20, 25, 26],
    },
    {
      id: 303,
      post: post.questionnaireInReview,
      title: '粽子吃甜的还是咸的？',
      content: '只是想知道我是不是少数派。',
      image: addressOf(photo('dish', 8)),
      is_anonymous: true,
      questions: [choice('你吃哪种？', ['甜的', '咸的', '都吃', '都不吃'])],
    },
    {
      id: 304,
      post: post.questionnaireAnswered,
      title: '下个月的长线怎么走？',
      content: '领队根据大家的选择定路线。',
      image: addressOf(photo('mountains', 9)),
      is_edit_power: true,
      questions: [
        choice('走哪一条？', ['环湖，二十公里', '翻垭口，十二公里', '古道，十五公里']),
        choice('你能带什么？', ['炉头', '急救包', '对讲机', '只能带自己'], several),
        stars('上次的路线，你打几分？', 10),
        text('有什么要提前告诉领队的？', '膝盖不太好，下坡会慢', '可以捎两个人'),
      ],
      answeredBy: [1, 6, 10, 20],
    },
    {
      id: 305,
      post: post.questionnaireHidden,
      title: '你会在书上写字吗？',
      content: '匿名也可以，结果只有我自己看。',
      is_show: true,
      is_anonymous: true,
      questions: [choice('会写吗？', ['会', '从不', '只用铅笔']), text('写些什么？', '读不懂的地方画个问号')],
      answeredBy: [1, 12, 21],
    },
    {
      id: 306,
      post: post.ownQuestionnaire,
      title: '你的阳台上都种了什么？',
      content: '想看看大家的阳台，也给新手列一张不容易养死的名单。',
      image: addressOf(photo('balcony', 4)),
      is_edit_power: true,
      questions: [
        choice('阳台朝哪边？', ['南', '东', '西', '北']),
        choice('种了哪些？', ['香草', '多肉', '蔬菜', '开花的', '只有枯枝'], several),
        stars('养得怎么样？'),
        text('推荐一种养不死的', '绿萝', '薄荷，种下去就收不回来了', '虎皮兰，一个月浇一次水', '葱'),
      ],
      answeredBy: manyMembers,
    },
    {
      id: 307,
      post: post.ownSmallQuestionnaire,
      title: '楼下的三花猫叫什么好？',
      content: '它已经在我们单元门口睡了一个星期。',
      questions: [choice('叫什么？', ['汤圆', '发票', '小区长'])],
      answeredBy: [9, 13, 19],
    },
    {
      id: 308,
      post: post.ownLimitedQuestionnaire,
      title: '秋季活动，领队带什么装备？',
      content: '只请活动组填写。',
      departments: [31],
      questions: [choice('还缺什么？', ['帐篷', '对讲机', '药品', '都有了'], several)],
      answeredBy: [6, 10],
    },
    {
      id: 7,
      title: '周末活动时间调查',
      content: '想了解大家周末什么时候有空',
      questions: [
        choice('周末哪天有空？', ['周六', '周日'], several),
        text('想去哪里？'),
        { ...stars('对上次的活动满意吗？'), is_required: 1 },
      ],
    },
  ]
  // The plan with id 7 names no post, so find() yields undefined and planned() makes it a draft
  // created three days ago.
  return plans.map(plan =>
    planned(
      plan,
      posts.find(({ id }) => id === plan.post),
    ),
  )
}
