/*
 * Builds the topics of a new site from short rows. The written rows come first, then one row for
 * each season and one for each town, and a single `map` at the end turns them all into records.
 * Ids are positions in that joined list, so a row put in anywhere but at the end renumbers those
 * after it. `topics` makes new objects and sets on each call, so a follower added to one result
 * doesn't show in another.
 */
import type { Subject } from '../pictures'
import type { Topic } from './records'

/**
 * Values go by position: the compiler won't notice a title swapped with a group, as both are
 * strings.
 */
type Row = [
  title: string,
  group: string,
  picture: Subject | undefined,
  by: number,
  views: number,
  summary: string,
]

/** The first five have names in `known.ts`; ids follow the order. */
const rows: Row[] = [
  ['周末去哪儿', '出门', 'mountains', 3, 128_400, '不远、不贵、不用请假。\n把你走过的地方留给下一个人。'],
  ['今天吃什么', '生活', undefined, 25, 96_310, '世界三大难题之首。'],
  ['抬头看云', '出门', 'sky', 20, 54_820, '每天一张天空，谁都可以参加。'],
  ['我的书桌', '生活', 'desk', 12, 47_093, '乱的也算。'],
  ['早餐打卡', '生活', 'bread', 16, 43_900, '早起的人先吃。'],
  ['猫的迷惑行为', '生活', 'cat', 22, 88_257, '它到底在想什么？'],
  ['第一次露营', '出门', 'forest', 6, 31_204, '忘带打火机的人请举手。'],
  ['旧物改造', '手艺', 'wood', 17, 22_771, '扔之前先想三分钟，再看一眼[Smiling]'],
  ['一人食', '生活', 'noodles', 4, 39_460, ''],
  ['夜跑记录', '出门', 'night', 24, 18_935, '慢一点也没关系。'],
  ['菜市场见闻', '生活', 'dish', 25, 27_118, '一个城市最好懂的地方。'],
  ['这本书值得读', '生活', 'books', 27, 20_486, ''],
  ['家乡的早晨', '出门', 'fields', 21, 16_340, '拍一张你家乡七点钟的样子。'],
  ['阳台丰收季', '手艺', 'balcony', 36, 14_825, ''],
  ['手机也能拍', '手艺', 'street', 8, 35_612, '器材党请绕行。'],
  ['一百天学会一件事', '手艺', undefined, 1, 25_079, '今天是第几天？'],
  ['修好它', '手艺', 'lamp', 13, 12_457, '坏了先别急着买新的。'],
  ['地铁上的人', '出门', 'city', 8, 19_063, '只拍背影。'],
  ['冬天的汤', '生活', 'pot', 26, 23_318, ''],
  ['骑车上班', '出门', 'road', 10, 11_290, ''],
  ['小城故事', '出门', 'lake', 23, 17_754, ''],
  ['给十年前的自己', '生活', undefined, 35, 28_901, ''],
  ['雨天宜', '生活', 'umbrella', 18, 9_872, ''],
  ['妈妈的拿手菜', '手艺', 'pan', 16, 30_143, '把做法记下来，趁还来得及问。'],
  ['租房改造', '手艺', 'blanket', 7, 26_685, ''],
  ['下班后的两小时', '生活', 'coffee', 28, 21_507, ''],
  ['路边的植物', '出门', 'flowers', 20, 8_416, '叫不出名字的，大家一起认。'],
  ['春天第一场花', '出门', 'planter', 29, 13_968, ''],
]

/** Many topics for one class, so that its list has several pages. */
const seasons =
  '立春 雨水 惊蛰 春分 清明 谷雨 立夏 小满 芒种 夏至 小暑 大暑 立秋 处暑 白露 秋分 寒露 霜降 立冬 小雪 大雪 冬至 小寒 大寒'
/**
 * Split at single spaces, so a double one would make a topic without a town.
 */
const towns =
  '成都 泉州 大理 喀什 青岛 景德镇 哈尔滨 潮州 敦煌 扬州 西宁 长沙 丽水 承德 北海 绍兴 银川 佛山 洛阳 延吉 厦门'

/** The last one is empty. */
export const topicClasses = ['生活', '出门', '手艺', '节气与城市', '官方活动']
/**
 * Must stay equal to an entry of `topicClasses`, or these topics belong to a class that isn't
 * listed.
 */
const places = '节气与城市'

/**
 * With 28 written rows and 24 seasons, the seasons get ids 29 to 52 and the towns start at 53.
 * Member 1 also follows ids 1, 5, 9 and so on. The first topic, with 128400 views, gets 3470 other
 * followers.
 */
export const topics = (): Topic[] =>
  [
    ...rows,
    ...seasons
      .split(' ')
      .map((name, index): Row => [`${name}这一天`, places, 'fields', 20, 900 - index * 7, '']),
    ...towns
      .split(' ')
      .map((name, index): Row => [`${name}人的一天`, places, 'city', 21, 700 - index * 9, '']),
  ].map(([title, group, picture, by, views, summary], index) => ({
    id: index + 1,
    title,
    group,
    picture,
    by,
    views,
    summary,
    followers: new Set(index % 4 ? [by] : [by, 1]),
    others: Math.round(views / 37),
  }))
