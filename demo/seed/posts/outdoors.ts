/*
 * Supplies the posts about hiking, cycling, running and the sea as draft records. The module only
 * builds data: on loading, the picture helpers are called, the forum and topic names are looked
 * up, and one array is exported for all importers to share. Short posts carry plain text, and the
 * two long ones have a title and HTML, one of them with a table. Besides the usual picture list,
 * one draft also passes a cover through addressOf, which turns a picture into the string that such
 * a field holds.
 */
import { addressOf, type Draft, photo, upright } from '../draft'
import { knownForums as forum, knownTopics as topic } from '../known'

/**
 * Replies to a comment stand side by side after its words, even when they answer each other: in
 * the first post member 20's question is followed by member 3's answer and then by 20's thanks,
 * both at the same depth. A deeper tuple would be a reply to a reply. The contour-map post calls
 * photo('mountains', 5) twice, once for its pictures and once for its cover, so both numbers must
 * change together if the cover is to stay the picture shown in the post. Some drafts name two
 * forums, and none here sets views or likes.
 */
export const outdoors: Draft[] = [
  {
    by: 3,
    forums: [forum.hiking],
    topics: [topic.weekend],
    ago: 1.4,
    text: '周六龙门古道，18公里，爬升900米，早上七点南门集合。还差两个人，走过15公里以上的来，膝盖有伤的这次先别报名。\n带够两升水，山上没有补给。',
    photos: [photo('mountains', 2)],
    talk: [
      [10, '报名一个，周末刚好不骑车'],
      [
        20,
        '第一次走这么长的，十公里走过三次，可以吗？',
        [3, '先跟一次十二公里的线，下周末有，我给你留位置[Ok]'],
        [20, '好的，谢谢领队'],
      ],
      [15, '山上现在几度？', [3, '早上6度，下山能到17度，冲锋衣加抓绒就够']],
    ],
  },
  {
    by: 6,
    forums: [forum.hiking],
    ago: 6.5,
    text: '早上五点半的山脊，云从脚下流过去，谁都没说话。',
    photos: [
      photo('mountains', 3, 1600, 1067),
      photo('mountains', 4, 1600, 1067),
      photo('sky', 2, 1600, 1067),
    ],
    topics: [topic.sky],
    talk: [
      [20, '第二张能当桌面吗，求原图'],
      [1, '看完想立刻辞职', [6, '先请年假，再决定']],
      [23, '这是哪条线？', [6, '苍山西坡，秋天水少好走']],
    ],
  },
  {
    by: 21,
    forums: [forum.hiking, forum.geography],
    ago: 30,
    title: '爬山时怎么看懂一张等高线图',
    text: `<p>每次带学生去野外，都有人拿着手机地图走进冲沟。其实只要记住三件事，等高线图就能看懂大半。</p>
      <h3>一、线越密，坡越陡</h3>
      <p>相邻两条线的高差是固定的。线挤在一起，说明你要在很短的水平距离里爬升同样的高度。计划路线时先找出最密的一段，那里就是当天最累、也最容易出事的地方。</p>
      <h3>二、尖角朝高处的是山谷</h3>
      <p>等高线弯出的尖角指向高处，是山谷，下雨会有水；尖角指向低处，是山脊，视野好、风也大。迷路时沿山脊走，比沿山谷走更容易被人看见。</p>
      <h3>三、闭合的小圈是山头</h3>
      <p>两个小圈之间凹下去的地方叫鞍部，翻山的路通常从这里过。</p>
      <p>周末去走一段熟悉的路，拿着图对一遍，比看十篇文章都管用。</p>`,
    photos: [photo('mountains', 5)],
    more: { is_essence: 1, cover: addressOf(photo('mountains', 5)), cover_mode: 'left_and_right' },
    talk: [
      [3, '领队必修课，已经转给队里所有人[Clap]'],
      [24, '上学的时候要是这么讲，我地理也不会挂'],
      [18, '鞍部原来是这个意思！'],
    ],
  },
  {
    by: 10,
    forums: [forum.cycling],
    ago: 4,
    text: '骑车上班第200天。路上多花十五分钟，换来一整天的好心情，还省了停车费。\n今天的逆风有点凶。',
    photos: [upright('road', 2)],
    topics: [20],
    talk: [
      [24, '下雨天怎么办？', [10, '雨衣加鞋套，到公司先去洗手间换衣服，柜子里常备一套'], [24, '学到了']],
      [15, '我这边零下了，手套求推荐'],
    ],
  },
  {
    by: 15,
    forums: [forum.cycling, forum.hiking],
    ago: 52,
    text: '松花江边，零下十九度，睫毛先到的终点[Tears]',
    photos: [photo('snow', 1), photo('snow', 2)],
    topics: [10],
    talk: [
      [11, '南方人看不懂，但大受震撼'],
      [14, '我在海南穿短袖给你点赞'],
      [3, '注意别张嘴呼吸，冷空气伤气道'],
    ],
  },
  {
    by: 23,
    forums: [forum.hiking],
    ago: 75,
    title: '独库公路七天六夜：花了多少钱，踩了哪些坑',
    text: `<p>七月底和朋友两个人自驾，从独山子出发，一路往南。先说结论：值得，但别在周五进山。</p>
      <h3>花费</h3>
      <table><tr><th>项目</th><th>两人合计</th></tr><tr><td>租车六天</td><td>2,380元</td></tr><tr><td>油费</td><td>960元</td></tr><tr><td>住宿五晚</td><td>1,540元</td></tr><tr><td>吃饭</td><td>1,120元</td></tr></table>
      <h3>三个坑</h3>
      <ol><li>加油站相隔很远，剩一半就加。</li><li>山上没有信号，地图提前下载。</li><li>早晚温差二十度，羽绒服真的要带。</li></ol>
      <p>最难忘的不是景点，是第三天傍晚在路边等羊群过马路。等了二十分钟，没有人按喇叭。</p>`,
    photos: [photo('mountains', 6, 1600, 900)],
    topics: [topic.weekend],
    talk: [
      [1, '最后一段看得我眼眶一热'],
      [28, '请问是几号进山的？我们打算八月中'],
      [10, '骑行过同一条路，花了十一天，每一天都在后悔和感动之间反复'],
    ],
  },
  {
    by: 20,
    forums: [forum.hiking],
    ago: 9,
    text: '今天的云像被人用勺子搅过。',
    photos: [photo('sky', 3, 1600, 1067)],
    topics: [topic.sky],
    talk: [
      [21, '这叫高积云，明天可能要变天'],
      [12, '像酸奶[Smiling]'],
    ],
  },
  {
    by: 6,
    forums: [forum.hiking],
    ago: 120,
    text: '第一次带狗露营的教训：\n1. 它不睡帐篷，它睡你的睡袋\n2. 它会把所有石头都介绍给你认识\n3. 凌晨四点它要看星星',
    photos: [photo('dog', 1), photo('forest', 2), photo('dog', 2), photo('sky', 5)],
    topics: [7],
    talk: [
      [22, '猫不会这样，猫根本不肯去'],
      [7, '第二条笑死，我家也是'],
    ],
  },
  {
    by: 24,
    forums: [forum.cycling],
    ago: 14,
    text: '夜跑5公里，配速6分58秒。三个月前我跑到小区门口就要坐下。\n体重从96到87，继续。',
    topics: [10],
    talk: [
      [15, '减得很稳，别急，护好膝盖'],
      [1, '太厉害了，我今天也下楼走走', [24, '走起来！第一天最难']],
      [16, '我老公需要看到这条'],
    ],
  },
  {
    by: 14,
    forums: [forum.hiking],
    ago: 200,
    text: '冬天的万宁，浪不大，新手友好。教练说我终于不是“趴着晒太阳”了。',
    photos: [photo('sea', 2), photo('sea', 3), photo('sea', 4)],
    talk: [
      [4, '羡慕两个字我已经说累了'],
      [23, '下个月去，能约吗？', [14, '来，板子可以借你']],
    ],
  },
]
