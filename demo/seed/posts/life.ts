/*
 * Supplies the posts about pets, streets, books, repairs and ordinary days, in the draft form that
 * the neighbouring lists use. Everything is evaluated while the module loads, including the
 * picture helpers and the spread of talkToMember into one comment list. That constant therefore
 * has to be initialised before this module runs; if the notices module came to import this one,
 * the spread could be reached too early and throw. The finished array is a single shared object,
 * and its order is that of writing, not of age.
 */
import { talkToMember } from '../notices'
import { type Draft, photo, square, upright } from '../draft'
import { knownForums as forum, knownTopics as topic } from '../known'

/**
 * Several drafts have no forums at all, such as member 9's flowers, so a reader of this list must
 * cope with the missing field; the cat with the book names two. Pictures without a size take the
 * helper's defaults, while many street scenes pass 1600 by 1067. The same picture may serve twice:
 * street 7 closes the essay on what not to photograph and also illustrates the noodle shop. Where
 * member 1 strokes the stray cat, talkToMember is spread after two comments of its own, so those
 * two stay first; the tuples themselves are shared with the notices module, not copied.
 */
export const life: Draft[] = [
  {
    by: 22,
    forums: [forum.pets],
    ago: 0.4,
    text: '它把我的早会开完了。领导问刚才发言的是谁。',
    photos: [photo('cat', 2)],
    topics: [6],
    talk: [
      [12, '建议转正'],
      [1, '它的观点很有建设性'],
      [28, '我们组也缺这样的同事'],
    ],
  },
  {
    by: 12,
    forums: [forum.pets, forum.books],
    ago: 7,
    text: '看书两小时，翻页三次。因为有一只爪子压着书角。',
    photos: [upright('cat', 3)],
    topics: [6, topic.desk],
    talk: [
      [27, '它在替你做书签'],
      [22, '猫：这一段写得不好，重看'],
    ],
  },
  {
    by: 8,
    forums: [forum.street],
    ago: 3.1,
    text: '雨停之后的十分钟，整条街都是镜子。',
    photos: [
      photo('street', 2, 1600, 1067),
      photo('street', 3, 1600, 1067),
      upright('street', 4),
      photo('city', 1, 1600, 1067),
      upright('city', 2),
      photo('street', 5, 1600, 1067),
    ],
    topics: [23],
    more: { is_essence: 1 },
    talk: [
      [29, '第三张的构图太舒服了'],
      [35, '用什么镜头拍的？', [8, '35定焦，开到f/2']],
      [1, '同一条街我走了三年，没见过它这样'],
      [20, '水洼里的天空也是天空'],
    ],
  },
  {
    by: 8,
    forums: [forum.street],
    ago: 95,
    title: '拍了十年街头，我总结的六条“不拍”',
    text: `<p>拍什么可以慢慢学，不拍什么要先想清楚。</p>
      <ol>
        <li>不拍正在哭的人。</li><li>不拍孩子的正脸，除非家长点头。</li><li>不拍别人的窘迫来成全自己的构图。</li>
        <li>不为了一张照片挡别人的路。</li><li>被发现了不逃，走过去给对方看，要删就删。</li><li>心情不好的那天，把相机留在家里。</li>
      </ol>
      <blockquote>照片会被忘记，被冒犯的感觉不会。</blockquote>
      <p>欢迎补充你的第七条。</p>`,
    photos: [photo('street', 6, 1600, 1067), photo('night', 3, 1600, 1067), photo('street', 7, 1600, 1067)],
    views: 8840,
    talk: [
      [21, '第三条应该写进教材'],
      [35, '第七条：不拍睡着的流浪者'],
      [12, '看完默默删了两张照片'],
      [23, '第五条我做过，对方最后加了我微信，说谢谢你把我拍得好看'],
    ],
  },
  {
    by: 27,
    forums: [forum.books],
    ago: 33,
    text: '收旧书的乐趣：书里夹着一张1994年的电影票，座位号11排6座。\n不知道12排6座的人后来怎么样了。',
    photos: [photo('books', 2)],
    talk: [
      [12, '这条评论区应该有一篇小说'],
      [35, '11排6座的人，你还好吗'],
      [21, '94年我在读大学，票价好像是三块'],
    ],
  },
  {
    by: 27,
    forums: [forum.books],
    ago: 140,
    title: '本月共读投票结果，以及读不完怎么办',
    text: `<p>本月共读的是一本讲河流的散文集，二百三十页，周日晚上八点在版块里聊。</p>
      <p>读不完的朋友，推荐三种偷懒的办法：</p>
      <ul><li>只读前言和最后一章，你会知道作者想去哪里、到了没有。</li><li>随便翻开一页，抄下一句话带来。</li><li>直接来听，别人会忍不住讲给你。</li></ul>
      <p>读书会不考试，来了就好。</p>`,
    photos: [photo('books', 3)],
    topics: [12],
    talk: [
      [1, '第二种太适合我了'],
      [7, '周日见！'],
      [21, '我带一张河流的地图来'],
    ],
  },
  {
    by: 35,
    forums: [forum.books],
    ago: 260,
    text: '给十年前的自己：\n你担心的事情，大部分没有发生。发生的那些，你都扛过来了。\n对了，别剪那个刘海。',
    topics: [22],
    views: 6120,
    likes: 803,
    talk: [
      [1, '刘海那句破防了'],
      [18, '存下来了'],
      [4, '也想对十年后的自己说一声，先别催'],
      [9, '[Heart]'],
    ],
  },
  {
    by: 17,
    forums: [forum.workshop],
    ago: 58,
    text: '旧门板改的小桌子，打磨了四个周末。邻居说要买，我说先让我坐两天。',
    photos: [photo('wood', 2), photo('wood', 3), photo('wood', 4), square('wood', 5)],
    topics: [8],
    talk: [
      [29, '榫卯吗？好厉害'],
      [13, '那块门板在别人家就是垃圾，在你这是传家宝'],
      [7, '求教程[Pleading]', [17, '下周写一篇']],
    ],
  },
  {
    by: 13,
    forums: [forum.digital],
    ago: 16,
    title: '电脑越用越慢，先别换，按这个顺序试一遍',
    text: `<p>每天都有人问“该不该换电脑”。十台里有七台，花不到两百块就能再用三年。</p>
      <ol><li><b>看硬盘。</b>还在用机械硬盘的，换成固态，这一步顶后面所有步骤。</li><li><b>看内存。</b>打开任务管理器，平时就占到九成的，加一条。</li><li><b>看灰尘。</b>风扇声音大、烫手，清灰换硅脂。</li><li><b>看开机启动。</b>不认识的先关掉，不会坏。</li></ol>
      <p>做完还慢，再来找我，我帮你挑新的。</p>`,
    photos: [photo('desk', 3)],
    more: { is_essence: 1 },
    talk: [
      [28, '给我爸的电脑换了固态，他以为我买了新的'],
      [24, '第三步需要拆机吗？有点怕', [13, '台式机放心拆，笔记本先看型号，发出来我告诉你几颗螺丝']],
      [9, '收藏了'],
    ],
  },
  {
    by: 9,
    ago: 12,
    text: '今天没什么特别的事。下班路上买了一束花，送给自己。',
    photos: [upright('flowers', 1)],
    talk: [
      [18, '没什么特别的事就是最好的事'],
      [29, '洋甘菊真好看'],
    ],
  },
  {
    by: 18,
    ago: 20,
    text: '重庆又下雨了。楼下面馆的老板把灯箱搬进来，顺手给我留了最后一碗。',
    photos: [photo('street', 7)],
    topics: [23],
    talk: [
      [4, '加煎蛋了吗', [18, '加了两个']],
      [8, '想去拍这家店'],
    ],
  },
  {
    by: 28,
    forums: [forum.digital],
    ago: 36,
    text: '下班后的两小时，我在学修机械键盘。今天修好了第一把，代价是多出来一颗螺丝。',
    photos: [photo('desk', 4)],
    topics: [26],
    talk: [
      [13, '多出来的螺丝是进步的证明'],
      [17, '放进“将来可能有用”的盒子里'],
    ],
  },
  {
    by: 29,
    forums: [forum.street],
    ago: 64,
    text: '公司楼下的玉兰开了，今年比去年早了九天。',
    photos: [photo('flowers', 2), upright('flowers', 3), photo('flowers', 4)],
    topics: [28],
    talk: [
      [30, '明天午休一起去看'],
      [20, '蓝天也很给面子'],
    ],
  },
  {
    by: 34,
    ago: 80,
    text: '我的昵称在别人手机上到底能显示几个字？麻烦看到的朋友回复一下。',
    talk: [
      [1, '六个字加三个点'],
      [11, '我这里能看到“名字特别长的一位”'],
      [13, '这位同学，你是来测试的吧'],
    ],
  },
  {
    by: 22,
    forums: [forum.pets],
    ago: 100,
    text: '带猫体检。医生：“它有点胖。”\n猫听完，一路没有理我。',
    photos: [square('cat', 4)],
    talk: [
      [7, '医生说话太直接了'],
      [6, '我家狗听到“洗澡”也是这个表情'],
    ],
  },
  {
    by: 6,
    forums: [forum.pets],
    ago: 130,
    text: '捡到的小狗找到新家了。送走那天它回头看了三次，我数着的。',
    photos: [photo('dog', 3), photo('dog', 4), photo('dog', 5)],
    views: 9020,
    likes: 1206,
    talk: [
      [22, '它会很幸福的[Heart]'],
      [16, '谢谢你那天停下来'],
      [1, '眼泪说来就来'],
      [12, '新主人会发照片吗？', [6, '每周都发，胖了三斤']],
    ],
  },
  {
    by: 12,
    ago: 170,
    text: '我的书桌，左边是工作，右边是生活，中间是猫。',
    photos: [photo('desk', 5)],
    topics: [topic.desk],
    talk: [
      [28, '中间那位占了八成'],
      [29, '台灯求链接'],
    ],
  },
  {
    by: 1,
    forums: [forum.pets],
    ago: 190,
    text: '楼下的流浪猫今天第一次让我摸头。等了五个月。',
    photos: [upright('cat', 5)],
    topics: [6],
    talk: [[22, '信任是一天一天攒起来的'], [6, '可以准备罐头和绝育了'], ...talkToMember],
  },
  {
    by: 1,
    ago: 310,
    text: '搬到新的城市第一年。会做四道菜，认识两个邻居，知道哪家早餐店的豆浆是现磨的。\n算是住下来了。',
    photos: [photo('city', 3)],
    topics: [27],
    talk: [
      [18, '这就是生活呀'],
      [35, '第二年会更好'],
    ],
  },
  {
    by: 30,
    forums: [forum.notices],
    ago: 150,
    title: '本月社区活动预告：换书、夜跑和一堂免费的摄影课',
    text: `<p>大家好，这个月的活动排好了。名额都不多，先到先得。</p>
      <ul><li>第二个周六：换书市集，带一本来，换一本走。</li><li>每周三晚上：湖边夜跑五公里，有领跑员。</li><li>最后一个周日：手机摄影入门，讲师是快门不等人。</li></ul>
      <p>报名请看各活动帖。</p>`,
    photos: [photo('city', 5)],
    talk: [
      [12, '换书市集我来！'],
      [24, '夜跑算我一个'],
    ],
  },
  {
    by: 21,
    ago: 210,
    text: '家乡的早晨，七点零五分。卖豆腐脑的还是那个人，只是他儿子在收钱了。',
    photos: [photo('street', 8)],
    topics: [13],
    talk: [
      [26, '甜的还是咸的？', [21, '咸的，不接受讨论']],
      [23, '时间过得好快'],
    ],
  },
  {
    by: 33,
    ago: 240,
    text: '先道个歉，昨天在评论区说话太冲了。吵赢了也没什么意思。',
    talk: [
      [2, '谢谢你愿意说出来'],
      [1, '能道歉的人都不差'],
    ],
  },
]
