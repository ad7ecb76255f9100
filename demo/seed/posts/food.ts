/*
 * Supplies hand-written posts about cooking and balcony plants as plain draft records. The array
 * is built once, when the module loads: the picture helpers run then, and the names in the known
 * tables become forum and topic values. No function here turns a draft into a finished post; that
 * is left to whoever imports the list. All importers share the same array and the same nested
 * objects, so a change made to one draft is seen by the others.
 */
import { type Draft, photo, square, upright } from '../draft'
import { knownForums as forum, knownTopics as topic } from '../known'

/**
 * The entries aren't sorted by age: 2.2 is followed by 26 and then 8, so nothing may rely on their
 * position. Those with a title hold HTML in their text, while the rest hold plain text broken with
 * \n. A comment is a tuple of the writer's number, the words and then any replies in the same
 * form: under the first post member 4 asks about the water, and the nested tuple is member 5's
 * answer. Topics mix named entries with bare numbers, as in [9, topic.dinner]. Views and likes are
 * set on a few posts and left out on others.
 */
export const food: Draft[] = [
  {
    by: 5,
    forums: [forum.kitchen],
    topics: [topic.breakfast],
    ago: 2.2,
    text: '凌晨四点的面团，七点出炉的恰巴塔。切开这一刀，所有困意都值了。',
    photos: [square('bread', 1), square('bread', 2)],
    talk: [
      [4, '气孔太漂亮了！水量多少？', [5, '82%，新手先从75%开始，不然会粘到怀疑人生']],
      [16, '隔着屏幕闻到了'],
      [26, '请问冷藏发酵几小时？', [5, '14个小时左右，看面团不看表']],
    ],
  },
  {
    by: 25,
    forums: [forum.kitchen],
    ago: 26,
    title: '陈皮到底要不要刮白？新会人一次讲清楚',
    text: `<p>每年都有人问我这个问题，今天写长一点。</p>
      <p><b>结论：</b>煲汤不用刮，做甜品刮一半，蒸肉饼刮干净。</p>
      <h3>为什么</h3>
      <p>白色的那层叫橘白，味道微苦，但也带着一点回甘。煲两个小时的老鸭汤，这点苦会化掉，留下的是香；而红豆沙只煮四十分钟，苦味来不及走。</p>
      <h3>怎么泡</h3>
      <ul><li>冷水泡二十分钟，不要用热水，香气会跑。</li><li>泡皮的水别倒，过滤后一起下锅。</li><li>十年以上的老皮冲一下就好。</li></ul>
      <p>家里没有十年的陈皮也没关系，三年的便宜又好用。真正重要的是和谁一起吃这顿饭。</p>`,
    photos: [photo('dish', 2)],
    more: { is_essence: 1 },
    talk: [
      [19, '终于有人讲明白了，以前我妈都是凭感觉'],
      [11, '广东人表示认同，除了老鸭汤我家放三片', [25, '三片也行，看鸭子多大']],
      [36, '冷水泡！原来我一直用开水'],
    ],
  },
  {
    by: 19,
    forums: [forum.kitchen],
    ago: 8,
    text: '投票：火锅蘸料里放香菜的人，到底是什么心态？\n本协会欢迎理性讨论。',
    topics: [topic.dinner],
    views: 4180,
    talk: [
      [26, '香菜是灵魂！！'],
      [4, '我站会长'],
      [25, '香菜根炸一下更香，会长先别生气', [19, '已记录在案[Expressionless]']],
      [11, '我是中立派，我放葱'],
      [1, '小时候讨厌，二十五岁突然就爱上了，人生好奇妙'],
      [16, '我家一半一半，火锅都要分两个蘸料台'],
      [34, '香菜党在此，欢迎来战'],
    ],
  },
  {
    by: 4,
    forums: [forum.kitchen],
    ago: 18,
    text: '一人食第31天：番茄肥牛饭。\n十五分钟，一个锅，洗碗两分钟。',
    photos: [upright('dish', 3)],
    topics: [9, topic.dinner],
    talk: [
      [18, '求做法！'],
      [11, '肥牛先焯还是直接下？', [4, '直接下，番茄炒出汁再放，30秒关火']],
    ],
  },
  {
    by: 16,
    forums: [forum.kitchen],
    ago: 22,
    text: '给两个娃做早餐的第1500天。\n今天老大说：“妈妈你坐着，我来煎蛋。”\n蛋糊了，我全吃完了。',
    photos: [photo('dish', 4)],
    topics: [topic.breakfast],
    views: 5230,
    likes: 612,
    talk: [
      [1, '怎么一大早就让人想哭[Cry]'],
      [36, '孩子长大就是一瞬间的事'],
      [5, '全世界最好吃的煎蛋'],
      [35, '给我妈打电话去了'],
    ],
  },
  {
    by: 36,
    forums: [forum.balcony],
    ago: 11,
    text: '丝瓜实在太多了，邻居看见我提着袋子就关门。\n有没有人教教我除了炒蛋和做汤还能怎么吃？',
    photos: [photo('balcony', 2), photo('balcony', 3)],
    topics: [14],
    talk: [
      [25, '酿肉，切段挖空，蒸八分钟', [36, '这个好！晚上就试']],
      [19, '晒干了洗碗，一根用一个月'],
      [7, '我可以去你家楼下蹲吗'],
    ],
  },
  {
    by: 7,
    forums: [forum.balcony],
    ago: 44,
    text: '植物杀手更新：薄荷还活着。对，就是那个据说种不死的薄荷，我去年种死了三盆。',
    photos: [upright('balcony', 4)],
    talk: [
      [36, '进步很大，下一步试试小葱'],
      [12, '为你鼓掌[Clap]'],
    ],
  },
  {
    by: 26,
    forums: [forum.kitchen],
    ago: 70,
    title: '一锅不会失败的胡辣汤，河南人写给外地朋友',
    text: `<p>很多朋友说在外地喝不到对味的胡辣汤，其实家里也能做。</p>
      <p><b>材料：</b>牛肉200克、面筋、木耳、黄花菜、粉条、白胡椒粉15克。</p>
      <ol><li>牛肉冷水下锅，小火一小时，汤留着。</li><li>洗面筋的水不要倒，那是天然的芡。</li><li>所有配料下锅煮十分钟，倒入面筋水，一边倒一边搅。</li><li>关火前放胡椒，醋和香油进碗再加。</li></ol>
      <p>配油条还是配油馍头？都行，但是别配咖啡。</p>`,
    photos: [photo('noodles', 9)],
    topics: [19],
    talk: [
      [4, '最后一句是在说我吗'],
      [19, '洗面筋的水这个细节绝了'],
      [15, '东北人试做成功，全家一人两碗'],
    ],
  },
  {
    by: 11,
    forums: [forum.kitchen],
    ago: 5,
    text: '菜市场阿姨：“靓仔，这条鱼今早还在游。”\n我：“那它现在呢？”\n阿姨：“现在在等你。”',
    topics: [11],
    views: 3120,
    talk: [
      [25, '这个阿姨值得一个广告位'],
      [1, '哈哈哈哈哈'],
      [14, '销冠[MoneyMouth]'],
    ],
  },
  {
    by: 1,
    forums: [forum.kitchen],
    ago: 49,
    text: '学做饭第40天，终于把青椒肉丝炒出了外婆的味道。\n秘诀是多放一勺猪油，她以前从来没说过。',
    photos: [photo('dish', 6)],
    topics: [16, 24],
    talk: [
      [25, '猪油是所有外婆的秘密武器'],
      [16, '看饿了'],
      [5, '外婆们都有点东西瞒着我们'],
    ],
  },
  {
    by: 35,
    forums: [forum.balcony],
    ago: 160,
    text: '租的房子朝北，也能种出一小片绿。蕨、绿萝、网纹草，一周浇一次，忘了也没事。',
    photos: [photo('balcony', 5), photo('balcony', 6), photo('desk', 2)],
    topics: [15],
    talk: [
      [7, '抄作业了'],
      [12, '网纹草喜欢喷水，它会倒给你看'],
    ],
  },
]
