/*
 * Makes bulk posts and comments by joining short phrases drawn from fixed lists. Each post and
 * each comment gets its own generator from `chance`, fed with a number derived from its id or
 * place, and `pick` draws from it. `isLong` ties the two halves together: it tells `makeComments`
 * which phrases suit the post.
 */
import { type Subject } from '../pictures'
import { addressOf, chance, photo, publish } from './draft'
import { knownTopics } from './known'
import { authors } from './members'
import type { Comment, Community, Post } from './records'

const when =
  '今天早上|中午休息时|下班路上|昨天夜里|刚才|周末|雨停以后|天快黑的时候|排队的时候|等车的二十分钟里'.split(
    '|',
  )

/** Places, with a picture for each and things that were seen there. */
const scenes: [place: string, subject: Subject, seen: string[]][] = [
  ['在湖边', 'lake', ['两只野鸭并排游过去', '有人在教孩子打水漂', '水面平得像一张纸']],
  ['在菜市场', 'dish', ['遇到了第一批春笋', '老板多送了一把小葱', '有位爷爷在认真地挑一个土豆']],
  ['在楼下花坛', 'flowers', ['发现月季开了第二茬', '有人插了一块“请勿摘花”的手写牌子', '闻到了桂花的味道']],
  ['在面馆', 'noodles', ['听见隔壁桌在庆祝考试通过', '老板问我是不是又加班了', '第一次把汤也喝完了']],
  ['在书店', 'books', ['有人坐在地上读完了一整本', '发现了一本找了两年的旧书', '店里的猫睡在推荐台上']],
  ['在阳台上', 'balcony', ['番茄红了第一颗', '麻雀来吃了掉下的米', '晒的被子有太阳的味道']],
  ['在公园', 'dog', ['一只柯基追着自己的影子', '认识了一条叫“经理”的狗', '有只小狗非要跟我回家']],
  ['在咖啡店', 'coffee', ['店员记住了我的名字', '窗边的位置刚好空着', '听完了一整张老唱片']],
  ['在山路上', 'forest', ['树叶黄得很安静', '碰见一位每天都来的阿姨', '松鼠比我先到山顶']],
  [
    '在街口',
    'street',
    ['红灯特别长，刚好看完晚霞', '有人弹着走调的吉他，大家都在笑', '修鞋的师傅在给自己的鞋打油'],
  ],
]

/**
 * These follow a full stop in the text, so each brings its own closing punctuation.
 */
const after =
  '突然觉得今天还不错。|记下来，免得忘了。|很小的事，但是高兴了一路。|回家讲给家里人听，他们说“就这？”。对，就这。|想起小时候也有这么一个下午。|拍了照，没有发朋友圈，只发在这里。|明天还想再去一次。|你们今天有没有这样的时刻？'.split(
    '|',
  )

const said =
  '今天的风很舒服|刚跑完三公里|第一次自己换了灯泡|在听一首很老的歌|外面下雪了，屋里很暖|面试通过了！|给妈妈打了四十分钟电话|把拖了一年的牙补好了|今天学会了做红烧肉|猫终于肯睡在我旁边|刚下夜班，天快亮了|路过这里，祝大家睡个好觉|考完最后一科|搬进了新家，还没有窗帘|今天没有加班|读完了一本很厚的书|孩子会叫爸爸了|一个人看了一场电影|把旧衣服寄出去了|今天也好好吃饭了'.split(
    '|',
  )

const liked =
  '这种小事最治愈|我也遇到过！|羡慕这样的时刻|看完心情变好了|谢谢你记下来|好想去看看|今天也要开心呀|笑出声了'.split(
    '|',
  )

/**
 * Needs a filled list and a draw below 1; otherwise the cast hides an undefined. With 8 items, a
 * draw of 0.99 gives index 7.
 */
const pick = <Item>(list: Item[], random: () => number) => list[Math.floor(random() * list.length)] as Item

const first = 100_000
const count = 2000

/**
 * The end is exclusive: 101,999 is in, 102,000 is not.
 */
export const isLong = (post: number) => post >= first && post < first + count

/** 2,000 posts, made when first asked for. Only the channel 长列表 and the lists of their authors have them. */
export function longList(community: Community): Post[] {
  // Kept on the community, so later calls get the same array. The order of draws matters: a new
  // one shifts those after it. Half of the eight picture draws, 0 to 3, end as no pictures; 7
  // gives four.
  community.long ??= Array.from({ length: count }, (_, index) => {
    const id = first + index
    const random = chance(id)
    const [place, subject, seen] = pick(scenes, random)
    const pictures = Math.max(0, Math.floor(random() * 8) - 3)
    return publish(id, {
      by: 1 + Math.floor(random() * 30),
      ago: 0.5 + index * 0.7,
      text: `${pick(when, random)}${place}，${pick(seen, random)}。${pick(after, random)}`,
      photos: Array.from({ length: pictures }, (_, place) => photo(subject, 1 + ((index + place) % 30))),
      // The only topic that suits them all. Its list still has an end.
      topics: index % 5 || index >= 160 ? [] : [knownTopics.weekend],
      guests: index % 3 ? 0 : 1 + (index % 7),
    })
  })
  return community.long
}

/** Makes that many comments on a post, one after the other. */
export function makeComments({ id, time }: Post, count: number): Comment[] {
  // Ids stay apart between posts only below 10,000 comments each. Times divide the span from the
  // post until now: three comments fall at its quarters. The fourth power keeps most likes low: a
  // draw of 0.5 gives 3.
  const lines = isLong(id) ? liked : said
  return Array.from({ length: count }, (_, index) => {
    const random = chance(id + index * 31)
    return {
      id: id * 10_000 + index,
      post: id,
      floor: 0,
      by: pick(authors.slice(0, 31), random).uid,
      content: `${pick(lines, random)}${index % 3 ? '' : '[Smiling]'}`,
      pictures: index % 40 === 39 ? [addressOf(photo(pick(scenes, random)[1], 1 + (index % 20)))] : [],
      time: time + ((Date.now() - time) * (index + 1)) / (count + 1),
      likes: Math.floor(random() ** 4 * 60),
      likedBy: new Set<number>(),
    }
  })
}
