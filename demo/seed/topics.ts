import type { Topic } from './records'

type Row = [title: string, by: number, views: number, summary: string]

/** The first five have names in `known.ts`; ids follow the order. */
const rows: Row[] = [
  ['周末去哪儿', 3, 128_400, '不远、不贵、不用请假。\n把你走过的地方留给下一个人。'],
  ['今天吃什么', 25, 96_310, '世界三大难题之首。'],
  ['抬头看云', 20, 54_820, '每天一张天空，谁都可以参加。'],
  ['我的书桌', 12, 47_093, '乱的也算。'],
  ['早餐打卡', 16, 43_900, '早起的人先吃。'],
  ['猫的迷惑行为', 22, 88_257, '它到底在想什么？'],
  ['第一次露营', 6, 31_204, '忘带打火机的人请举手。'],
  ['旧物改造', 17, 22_771, '扔之前先想<b>三分钟</b>，再看<script>alert(1)</script>一眼[Smiling]'],
  ['一人食', 4, 39_460, ''],
  ['夜跑记录', 24, 18_935, '慢一点也没关系。'],
  ['菜市场见闻', 25, 27_118, '一个城市最好懂的地方。'],
  ['这本书值得读', 27, 20_486, ''],
  ['家乡的早晨', 21, 16_340, '拍一张你家乡七点钟的样子。'],
  ['阳台丰收季', 36, 14_825, ''],
  ['手机也能拍', 8, 35_612, '器材党请绕行。'],
  ['一百天学会一件事', 1, 25_079, '今天是第几天？'],
  ['修好它', 13, 12_457, '坏了先别急着买新的。'],
  ['地铁上的人', 8, 19_063, '只拍背影。'],
  ['冬天的汤', 26, 23_318, ''],
  ['骑车上班', 10, 11_290, ''],
  ['小城故事', 23, 17_754, ''],
  ['给十年前的自己', 35, 28_901, ''],
  ['雨天宜', 18, 9_872, ''],
  ['妈妈的拿手菜', 16, 30_143, '把做法记下来，趁还来得及问。'],
  ['租房改造', 7, 26_685, ''],
  ['下班后的两小时', 28, 21_507, ''],
  ['路边的植物', 20, 8_416, '叫不出名字的，大家一起认。'],
  ['春天第一场花', 29, 13_968, ''],
]

/** Many topics for one class, so that its list has several pages. */
const seasons =
  '立春 雨水 惊蛰 春分 清明 谷雨 立夏 小满 芒种 夏至 小暑 大暑 立秋 处暑 白露 秋分 寒露 霜降 立冬 小雪 大雪 冬至 小寒 大寒'
const towns =
  '成都 泉州 大理 喀什 青岛 景德镇 哈尔滨 潮州 敦煌 扬州 西宁 长沙 丽水 承德 北海 绍兴 银川 佛山 洛阳 延吉 厦门'

/** The last one is empty. */
export const topicClasses = ['生活', '出门', '手艺', '节气与城市', '官方活动']
const outdoors = [1, 7, 10, 20]

export const topics = (): Topic[] =>
  [
    ...rows,
    ...seasons.split(' ').map((name, index): Row => [`${name}这一天`, 20, 900 - index * 7, '']),
    ...towns.split(' ').map((name, index): Row => [`${name}人的一天`, 21, 700 - index * 9, '']),
  ].map(([title, by, views, summary], index) => {
    const id = index + 1
    const ofEveryday = outdoors.includes(id) ? '出门' : id % 2 ? '生活' : '手艺'
    return {
      id,
      title,
      group: id > rows.length ? '节气与城市' : ofEveryday,
      by,
      views,
      summary,
      followers: new Set(index % 4 ? [by] : [by, 1]),
      others: Math.round(views / 37),
    }
  })
