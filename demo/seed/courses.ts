import type { GoodsRecord } from '@/api/records'
import { banner, type Subject } from '../pictures'
import { type Plan, yuan } from '../sums'
import { knownCourses as known } from './known'
import { aboutLearning, aboutRivers } from './lessonTexts'

/** The content of a lesson or of a single item. */
export interface Content {
  /** 1 article, 2 audio, 3 video. */
  type: 1 | 2 | 3
  /** HTML: the article, or a description of the recording. */
  text: string
  /** The path of the recording below `public/`. With `isCloud` it is sent as a full address. */
  media?: string
  isCloud?: true
}

export interface Lesson extends Content {
  id: number
  name: string
  /** Its place in the column, which isn't the order in which the lessons came out. */
  sort: number
  /** Days since the lesson came out. */
  ago: number
  /** Free to try before the column is bought. */
  isTrial?: true
  views: number
}

/** What the school sells: columns, which have lessons, and single items. */
export interface Course {
  id: number
  name: string
  cover: [text: string, subject: Subject, number: number]
  /** 0 column, 1 article, 2 audio, 3 video. */
  type: 0 | 1 | 2 | 3
  /** 0: free. */
  price: number
  priceIn: 'yuan' | 'tokens'
  was?: number
  /** The price for members with a paid membership. */
  forMembers?: number
  membersOnly?: true
  plans: Plan[]
  /** One of the innermost categories. */
  category: number
  /** The member who teaches it, if any. */
  by?: number
  about: string
  sold: number
  views: number
  /** Days since it came out. */
  ago: number
  lessons: Lesson[]
  content?: Content
  /** What distributors earn with it. */
  commission?: number
  gives?: number
}

export interface CourseCategory {
  id: number
  name: string
  subject: Subject
  inside?: CourseCategory[]
}

export const courseCategories: CourseCategory[] = [
  {
    id: 1,
    name: '看世界',
    subject: 'lake',
    inside: [
      { id: 11, name: '地理', subject: 'mountains', inside: [{ id: 111, name: '山川', subject: 'lake' }] },
      { id: 12, name: '阅读', subject: 'books' },
    ],
  },
  {
    id: 2,
    name: '动动手',
    subject: 'dish',
    inside: [
      { id: 21, name: '厨房', subject: 'dish' },
      { id: 22, name: '摄影', subject: 'city' },
      { id: 23, name: '阳台与猫', subject: 'balcony' },
    ],
  },
  { id: 3, name: '工作与钱', subject: 'desk' },
]

/** An article. It begins with the paragraph `first`, so that no two look alike. */
const article = (first = 0, paragraphs = 7, texts = aboutLearning): Content => ({
  type: 1,
  text: Array.from(
    { length: paragraphs },
    (_, index) =>
      `${index % 3 ? '' : `<h3>第${index / 3 + 1}节</h3>`}<p>${texts[(first + index) % texts.length]}</p>`,
  ).join(''),
})
const onRivers = (first: number, paragraphs?: number) => article(first, paragraphs, aboutRivers)
const sound = (more?: Partial<Content>): Content => ({
  type: 2,
  text: '<p>建议戴上耳机，在睡前或者散步的时候听。</p>',
  media: 'audio/reading.mp3',
  ...more,
})
const film = (name = 'film1'): Content => ({
  type: 3,
  text: '<p>画面里的步骤可以暂停下来跟着做，材料清单在最后十秒。</p>',
  media: `video/${name}.mp4`,
})

const contentOf = (type: Content['type'], first: number) =>
  type === 1 ? article(first) : type === 2 ? sound() : film()

/** The ids of these lessons follow no order. */
const rivers: Lesson[] = (
  [
    [1, '为什么先看河', onRivers(0)],
    [7, '源头：一滴水的决定', film()],
    [3, '峡谷里的弯', sound()],
    [12, '河床比城市还高的地方', onRivers(5, 140)],
    [2, '三角洲为什么散开', film('film2')],
    [9, '改道的那一夜', sound()],
    [5, '湖是河的客厅', onRivers(7)],
    [11, '运河：人画的线', film('film3')],
    [4, '冰封期的声音', sound()],
    [10, '桥建在哪里', onRivers(1)],
    [6, '潮水倒着走', film('film4')],
    [8, '入海以后', onRivers(6)],
  ] satisfies [number, string, Content][]
).map(([id, name, content], index) => ({
  ...content,
  id,
  name,
  sort: index + 1,
  ago: 80 - index * 6,
  isTrial: index < 2 || undefined,
  views: 4200 - index * 310,
}))

/** Lessons of all kinds in turn. The first is free to try. */
const lessons = (course: number, count: number, titles: string[] = []): Lesson[] =>
  Array.from({ length: count }, (_, index) => ({
    ...contentOf(([1, 2, 3] as const)[index % 3] ?? 1, index),
    id: course * 1000 + index,
    name: titles[index] ?? `第${index + 1}天`,
    sort: index + 1,
    ago: count - index,
    isTrial: !index || undefined,
    views: 100 + ((index * 53) % 900),
  }))

type Row = [
  id: number,
  name: string,
  type: Course['type'],
  price: number,
  was: number,
  cover: Course['cover'],
  category: number,
  by: number,
  sold: number,
]

const rows: Row[] = [
  [known.column, '跟着沈老师看地理', 0, 99, 199, ['看地理', 'snow', 3], 111, 21, 2841],
  [known.film, '二十道老火汤，从洗锅讲起', 3, 19.9, 39, ['老火汤', 'dish', 21], 21, 25, 1630],
  [3, '给新手的街头摄影课', 0, 99, 0, ['街头摄影', 'street', 22], 22, 8, 927],
  [known.sound, '睡前地理：十条河的故事', 2, 9.9, 0, ['十条河', 'lake', 23], 111, 21, 3302],
  [known.freeArticle, '怎样读一张等高线地图', 1, 0, 0, ['等高线', 'mountains', 24], 111, 3, 5120],
  [known.freeColumn, '一个人的厨房：三十天不重样的晚饭', 0, 0, 0, ['一个人的厨房', 'dish', 25], 21, 25, 8211],
  [known.shortFilms, '手机拍短片十讲', 3, 29.9, 99, ['拍短片', 'city', 3], 22, 14, 744],
  [known.long, '三百天晨读', 0, 299, 365, ['晨读', 'books', 26], 12, 27, 418],
  [known.empty, '阳台上的一年，下个月开始更新', 0, 49, 0, ['阳台上的一年', 'balcony', 27], 23, 36, 12],
  [known.membersOnly, '会员专享：把旧照片讲成故事', 0, 59, 99, ['旧照片', 'sky', 28], 22, 8, 203],
  [known.memberDiscount, '四季徒步路线手册', 0, 88, 128, ['四季徒步', 'forest', 29], 111, 3, 566],
  [known.tokens, '社区编辑部的写作课', 0, 12, 0, ['写作课', 'desk', 30], 12, 30, 389],
  [known.authorless, '老歌里的城市', 0, 39, 0, ['老歌', 'night', 31], 12, 0, 97],
  [known.onShelf, '面包的第一个月', 0, 69, 89, ['面包', 'bread', 32], 21, 5, 811],
  [known.boughtArticle, '一页纸的家庭账本', 1, 6, 0, ['家庭账本', 'desk', 33], 3, 28, 1450],
  [known.boughtSound, '通勤路上的二十首诗', 2, 15, 0, ['二十首诗', 'road', 34], 12, 27, 640],
  [known.boughtFilm, '十分钟修好漏水的水龙头', 3, 8, 0, ['水龙头', 'wood', 35], 23, 13, 2077],
  [known.soundAddress, '听雨入睡', 2, 5, 0, ['听雨', 'lake', 36], 12, 20, 933],
  [known.lostFilm, '如何给猫剪指甲', 3, 5, 0, ['剪指甲', 'cat', 37], 23, 22, 318],
  [known.article, '第一次独自旅行要带什么', 1, 3, 0, ['独自旅行', 'sea', 38], 111, 23, 720],
  [21, '手冲咖啡入门', 3, 25, 49, ['手冲', 'coffee', 39], 21, 4, 1284],
  [22, '零基础水彩：画一片云', 0, 79, 0, ['画云', 'sky', 40], 22, 20, 265],
  [23, '跑步的呼吸', 2, 9, 0, ['呼吸', 'fields', 41], 23, 24, 588],
  [24, '旧书修补', 3, 35, 0, ['修旧书', 'books', 42], 23, 27, 74],
  [25, '骑行中的小修理', 3, 18, 0, ['小修理', 'road', 43], 23, 10, 331],
  [26, '给孩子讲星星', 2, 12, 0, ['讲星星', 'night', 44], 111, 16, 905],
  [27, '一把木勺的诞生', 3, 16, 0, ['木勺', 'wood', 45], 23, 17, 142],
  [28, '新手养狗的第一百天', 0, 45, 69, ['养狗', 'dog', 46], 23, 6, 387],
]

const more: Record<number, Partial<Course>> = {
  [known.column]: { lessons: rivers, gives: 30, commission: 19.8 },
  3: { lessons: lessons(3, 20) },
  [known.freeColumn]: { lessons: lessons(known.freeColumn, 30) },
  [known.long]: { lessons: lessons(known.long, 300) },
  [known.membersOnly]: { membersOnly: true, forMembers: 59 },
  [known.memberDiscount]: {
    forMembers: 68,
    plans: [{ yuan: 88, forMembers: 68 }, { yuan: 48, score1: 800, forMembers: 38 }, { score1: 1800 }],
  },
  [known.tokens]: { priceIn: 'tokens', plans: [{ tokens: 12 }] },
  [known.soundAddress]: { content: sound({ isCloud: true }) },
  [known.lostFilm]: { content: film('lost') },
}

export const courses: Course[] = rows.map(([id, name, type, price, was, cover, category, by, sold]) => ({
  id,
  name,
  type,
  price,
  priceIn: 'yuan',
  was: was || undefined,
  cover,
  category,
  by: by || undefined,
  about: `<p>${name}。</p><p>适合利用零碎时间的人：每一讲都不长，听完就能动手。</p>`,
  sold,
  views: sold * 7 + id,
  ago: Math.max(20 + id * 9, ...(more[id]?.lessons ?? []).map(({ ago }) => ago)),
  lessons: type || id === known.empty ? [] : lessons(id, 8),
  content: type ? contentOf(type, id) : undefined,
  plans: [{ yuan: price, forMembers: more[id]?.forMembers }],
  commission: price / 10,
  ...more[id],
}))

/** The tabs of the school: `most` is how many of its courses one shows. */
export const courseClasses: { id: number; name: string; type: 1 | 2; most?: number; courses: number[] }[] = [
  { id: 1, name: '精选', type: 1, most: 6, courses: courses.slice(0, 12).map(({ id }) => id) },
  { id: 2, name: '动手', type: 2, courses: courses.slice(12, 24).map(({ id }) => id) },
  { id: 3, name: '即将开课', type: 2, most: 0, courses: [known.empty] },
]

export const courseCover = ({ cover: [text, subject, number] }: Pick<Course, 'cover'>, width: number) =>
  banner(text, subject, width, Math.round((width * 3) / 4), number)

/** A course as lists show it. */
export const courseRecord = (course: Course) =>
  ({
    id: course.id,
    type: course.type,
    name: course.name,
    store_name: course.name,
    image: courseCover(course, 720),
    image_150: courseCover(course, 150),
    price: yuan(course.price),
    ot_price: course.was ? yuan(course.was) : '',
    member_price: yuan(course.forMembers ?? course.price),
    is_member_discount: course.forMembers && !course.membersOnly ? 1 : 0,
    is_member_goods: course.membersOnly ? 1 : 0,
    cash_type: course.priceIn === 'yuan' ? 1 : 0,
    is_free: course.price ? 0 : 1,
    free_show: course.price ? 0 : 1,
    sales: course.sold,
  }) satisfies GoodsRecord

/** Courses as posts carry them. */
export const coursesOnPost = (...ids: number[]) =>
  courses.filter(({ id }) => ids.includes(id)).map(course => [courseRecord(course)])
