/*
 * Builds the drafts of the sample posts, keyed by known post id, so that each special case of a
 * post can be found under a fixed id. `cases` is a function so that every call makes new objects:
 * the sets of enrolled members and buyers aren't shared between calls, and the event dates are
 * worked out afresh. An event's last enrolment day uses the same `untilSaturday` offset as the
 * event minus one, so change both together. `guide` and `noodle` are constants defined below
 * `cases`, so it must not be called until the module has finished loading. A repeated key would
 * silently replace the earlier post.
 */
import { appPage, avatar, publicFile } from '../../pictures'
import { addressOf, type Draft, photo, square, type Talk, upright } from '../draft'
import { video } from '../video'
import { coursesOnPost } from '../courses'
import { goodsOnPost } from '../goods'
import {
  knownComments,
  knownCourses as course,
  knownEvents,
  knownForums as forum,
  knownGoods as goods,
  knownMembers,
  knownPosts as post,
  knownTopics as topic,
} from '../known'
import { onDay, untilSaturday } from '../../time'

/**
 * Gives an address and not a photo object, because it is written straight into the `src` of an
 * image inside the HTML text and into the `cover` field. The posts' `photos` lists take the photo
 * object instead. The own article uses number 9 in its text and 14 as its cover. Both sizes are
 * fixed at 150, so the picture stays small wherever the address is used.
 */
const thumbnail = (number: number) => addressOf(square('dish', number), 150, 150)

/** The post of a questionnaire, whose questions are in `questionnaires.ts`. */
const questionnaire = (by: number, fid: number, ago: number): Draft => ({
  type: 11,
  by,
  forums: [fid],
  ago,
  text: '',
})

/** One post for every case that the app handles differently. */
export const cases = (): Record<number, Draft> => ({
  [post.article]: {
    by: 6,
    forums: [forum.hiking],
    topics: [topic.weekend],
    ago: 20,
    title: '在洱海边住了四年，我写给想来的人一份诚实的指南',
    photos: [photo('lake', 1, 1600, 1067)],
    views: 18_420,
    more: {
      from: 'HouTai',
      is_essence: 1,
      high_light: 1,
      index_top: 1,
      reward: '管理员奖励作者 50 积分',
      reward_open: 1,
      reward_user: {
        count: 23,
        avatar: ['老周爱爬山', '半糖去冰', '云朵收集者', 'Momo在路上', '晚风'].map(avatar),
      },
    },
    text: `<p>四年前的秋天，我拖着一个箱子来大理，打算住三个月。后来箱子坏了，狗来了，猫也来了，我就没有走。</p>
      <p>常有人私信问我：辞职来这里生活，到底行不行？我不敢替谁回答，只能把自己的账本、天气和心情摊开给你看。</p>
      <h2>一、先说天气</h2>
      <p>这里的冬天白天像春天，晚上像冬天。<strong>风季从一月到四月</strong>，晾在外面的衣服要夹三个夹子。雨季从六月开始，云会压到山腰，洱海变成灰绿色，那是我最喜欢的时候。</p>
      <p><img src="${addressOf(photo('lake', 2, 1600, 1067))}" width="1600" height="1067" style="width:800px" alt="雨季的湖面"></p>
      <h2>二、一个月要花多少钱</h2>
      <p>下面是我去年的平均数，一个人，不常下馆子：</p>
      <table border="1"><thead><tr><th>项目</th><th>金额（元）</th><th>说明</th></tr></thead><tbody><tr><td>房租</td><td>1,800</td><td>村里的一室一厅，带院子</td></tr><tr><td>吃饭</td><td>1,100</td><td>菜市场很便宜，咖啡不便宜</td></tr><tr><td>交通</td><td>160</td><td>电动车充电，偶尔打车</td></tr><tr><td>猫狗</td><td>420</td><td>比我吃得好</td></tr><tr><td>其他</td><td>500</td><td>修屋顶、买花、请朋友喝酒</td></tr></tbody></table>
      <h2>三、工作怎么办</h2>
      <p>我做的是远程翻译，每天四到五个小时。认识的朋友里，有开面包店的，有教瑜伽的，也有两年没找到事情做、又回去上班的。<em>没有哪一种更勇敢。</em></p>
      <blockquote>不要为了逃离什么而来，要为了喜欢什么而来。逃离的东西会自己找到路。</blockquote>
      <h2>四、来之前请先试住</h2>
      <ol><li>选一个雨季来，住满一个月。</li><li>自己买菜、做饭、修一次水管。</li><li>连续三天不拍照，看看还想不想留下。</li></ol>
      <p>这是上周傍晚在湖边拍的，十秒钟，没有配乐：</p>
      <p><video src="${publicFile('video/wide.mp4')}" poster="${addressOf(photo('lake', 4, 1280, 720))}" controls></video></p>
      <h2>五、常用的几个地方</h2>
      <ul><li>看病：古城往南两公里的<a href="https://example.com/hospital">社区医院</a>。</li><li>坐车：<a href="https://example.com/bus">公交时刻表</a>，末班车很早。</li><li>徒步：先读一下社区里的<a href="${appPage('packageA/post-page/post-page?id=103')}">等高线入门</a>。</li></ul>
      <p>如果你看到这里还想来，那就来吧。到了给我发消息，我带你去吃那家没有招牌的饵丝[Smiling]</p>`,
    talk: [
      [
        1,
        '“连续三天不拍照”这一条太狠了',
        [6, '第三天最难，第四天就忘了手机在哪'],
        [23, '我撑到第二天下午，看到彩虹破功了'],
      ],
      [35, '认真看完了，谢谢你没有只写好的那一面'],
      [21, '风季的成因可以讲一节课，写得很准'],
      [29, '表格里“比我吃得好”哈哈哈'],
      [18, '存下来，等我攒够了勇气'],
    ],
  },

  [post.onePicture]: {
    by: 14,
    forums: [forum.street],
    topics: [topic.sky],
    ago: 1.1,
    text: '下班抬头，天空在加班。',
    photos: [photo('sky', 6, 1600, 1067)],
    talk: [
      [20, '收藏进我的云朵册了'],
      [4, '这个橘色是滤镜吗', [14, '没有，是老天爷']],
    ],
  },
  [post.threePictures]: {
    by: 29,
    forums: [forum.street],
    ago: 5.6,
    text: '老城区的三扇门：一扇锁着，一扇半开，一扇后面有人在炒菜。',
    photos: [upright('street', 9), photo('street', 10), square('street', 11)],
    talk: [
      [8, '第三扇门我闻到了'],
      [27, '锁着的那扇最有故事'],
    ],
  },
  [post.fourPictures]: {
    by: 5,
    forums: [forum.kitchen],
    topics: [topic.breakfast],
    ago: 10,
    text: '四种面粉，同一个配方，出来四个性格。左上角最温柔。',
    photos: [square('bread', 3), square('bread', 4), square('bread', 5), square('bread', 6)],
    talk: [
      [4, '右下角像我周一的状态'],
      [26, '请问左上是哪种粉？', [5, '本地小麦的石磨粉']],
    ],
  },
  [post.fivePictures]: {
    by: 16,
    forums: [forum.balcony],
    ago: 27,
    text: '和孩子一起种的向日葵，从一粒种子到比他高，用了七十一天。',
    photos: [
      photo('flowers', 5),
      photo('flowers', 6),
      upright('flowers', 7),
      photo('balcony', 7),
      photo('sky', 7),
    ],
    talk: [
      [36, '记得收瓜子！'],
      [1, '他会记一辈子的'],
    ],
  },
  [post.sevenPictures]: {
    by: 23,
    forums: [forum.street, forum.hiking],
    topics: [21],
    ago: 41,
    text: '小城待了三天，每天只走一条路。第一天记住店名，第二天记住人，第三天有人跟我打招呼。',
    photos: [
      photo('city', 6),
      upright('street', 12),
      photo('dish', 7),
      photo('street', 13),
      upright('cat', 6),
      photo('lake', 5),
      photo('sky', 8),
    ],
    talk: [
      [8, '这才叫旅行'],
      [18, '第三天那句好温暖'],
      [30, '想约你来社区写个专栏'],
    ],
  },
  [post.twelvePictures]: {
    by: 20,
    forums: [forum.street],
    topics: [topic.sky],
    ago: 66,
    text: '十二个月，十二片云。',
    photos: Array.from({ length: 12 }, (_, month) => photo('sky', month + 9)),
    likes: 934,
    views: 12_300,
    talk: [
      [21, '八月那张是积雨云的侧面，难得'],
      [12, '想做成日历'],
      [14, '海南的云申请加入'],
    ],
  },
  [post.animatedPicture]: {
    by: 22,
    forums: [forum.pets],
    topics: [6],
    ago: 13,
    text: '它每天准时对着这片窗帘发呆十分钟，我录下来了。',
    photos: [{ ...photo('cat', 7, 480, 360), moves: true }],
    talk: [
      [12, '窗帘里一定有另一个世界'],
      [6, '猫在下载更新'],
    ],
  },
  [post.tallPicture]: {
    by: 3,
    forums: [forum.hiking],
    ago: 47,
    text: '从山脚走到山顶，每一百米拍一张，拼成了一张长图。手指划到最下面，就是我出发的地方。',
    photos: [photo('mountains', 8, 1080, 6400)],
    topics: [topic.weekend],
    views: 7720,
    talk: [
      [18, '手指划累了，可以算徒步过了吗'],
      [21, '一张图看完植被的垂直变化，下节课借我用'],
    ],
  },
  [post.textOnly]: {
    by: 35,
    ago: 17,
    text: '有没有一瞬间，你发现自己已经很久没有想起某个人了？不难过，也不开心，就是“哦，原来已经过去了”。\n\n我是今天晾衣服的时候想到的。[Smiling]',
    topics: [23],
    views: 5310,
    talk: [
      [9, '在地铁上，听到一首歌的时候'],
      [1, '晾衣服真的很适合想事情'],
      [18, '[Heart]'],
      [12, '“哦”字最轻，也最重'],
    ],
  },

  [post.uprightVideo]: {
    type: 6,
    by: 14,
    forums: [forum.video],
    ago: 3.7,
    title: '一分钟学会在板上站起来，我花了三年',
    text: '重点不是手，是眼睛：看前面，不要看脚。视频里第三次摔得比较真实。',
    views: 15_880,
    likes: 1420,
    more: {
      ...video(photo('sea', 5, 720, 1280)),
      statement: { statement: '1', statement_value: '内容由作者本人拍摄', other_statement: '2' },
    },
    talk: [
      [23, '第三次是真摔还是演的', [14, '真摔，膝盖现在还青着']],
      [24, '看前面不要看脚，跑步也是'],
    ],
  },
  [post.wideVideo]: {
    type: 6,
    by: 6,
    forums: [forum.video, forum.hiking],
    ago: 23,
    title: '洱海日落，一镜到底',
    text: '没有配乐，只有风声和远处的狗叫（我的狗）。',
    views: 9230,
    more: { ...video(photo('lake', 8, 1280, 720)), statement: { statement: '6' } },
    talk: [
      [20, '看了三遍'],
      [1, '把它放在副屏上工作了一下午'],
      [22, '狗叫得很有节奏感'],
    ],
  },
  [post.voice]: {
    by: 27,
    forums: [forum.books],
    ago: 9.5,
    text: '睡前读一小段，献给今天没有时间翻书的人。',
    photos: [photo('books', 4)],
    more: { audio_url: publicFile('audio/reading.mp3'), audio_time: 12 },
    talk: [
      [35, '声音好安静'],
      [12, '猫听睡着了'],
    ],
  },
  [post.news]: {
    type: 4,
    by: 2,
    forums: [forum.notices],
    ago: 25,
    title: '湖边步道下月初开放夜间照明，跑步的朋友可以晚点回家了',
    photos: [photo('lake', 6, 1200, 800)],
    text: `<p>环湖步道的照明工程昨天完成验收，下月一日起，每晚亮灯到十一点半。</p><p>全长六点四公里，沿途新增饮水点四处、休息椅二十六张。施工方说，灯光特意选了偏暖的颜色，高度也降低了，为的是不打扰湖边过夜的水鸟。</p><p>社区的周三夜跑会改到新步道进行，集合点不变。</p>`,
    more: { from: 'HouTai', cover: addressOf(photo('lake', 6, 1200, 800)), cover_mode: 'left_and_right' },
    talk: [
      [24, '等了半年！'],
      [15, '暖光加一分'],
      [20, '谢谢他们想到了水鸟'],
    ],
  },

  [post.questionnaireOpen]: {
    ...questionnaire(30, forum.notices, 31),
    talk: [
      [24, '选了夜跑，意料之中吧'],
      [27, '换书市集请投我一票'],
    ],
  },
  [post.questionnaireEnded]: {
    ...questionnaire(28, forum.digital, 620),
    talk: [[13, '结果出来记得贴一下']],
  },
  [post.questionnaireInReview]: { ...questionnaire(1, forum.kitchen, 2.5), review: true },
  [post.questionnaireAnswered]: questionnaire(3, forum.hiking, 340),
  [post.questionnaireHidden]: questionnaire(8, forum.books, 350),
  [post.ownQuestionnaire]: questionnaire(1, forum.balcony, 360),
  [post.ownSmallQuestionnaire]: questionnaire(1, forum.pets, 370),
  [post.ownLimitedQuestionnaire]: questionnaire(1, forum.hiking, 380),

  [post.questionOpen]: {
    type: 12,
    by: 7,
    forums: [forum.balcony],
    ago: 6,
    title: '薄荷叶子发黄卷边，是浇多了还是浇少了？',
    text: '放在东面阳台，两天浇一次水，盆底有孔。上周换过土，之后就开始黄。照片是今天早上拍的。',
    photos: [photo('balcony', 8), photo('balcony', 9)],
    question: { reward: 20 },
    more: {
      ai_answer_content:
        '从描述看，更可能是<b>换土后根系还没恢复</b>，加上浇水偏勤。<br>1. 先停水三到四天，等表土干透再浇。<br>2. 移到有散射光的地方，避开正午的太阳。<br>3. 剪掉已经发黄的叶子，留下健康的芽点。<br>一般两周内会长出新叶。如果茎的根部发黑变软，请尽快剪枝重新扦插。',
    },
    talk: [
      [7, '补充一下：盆底的水是清的，没有臭味。', { addition: true }],
      [36, '换土伤根了，先别急着浇，等土面发白再说。放阴凉处一周，基本能缓过来。'],
      [21, '薄荷喜湿但怕闷，看看盆是不是太大了，水干得慢。'],
    ],
  },
  [post.questionAccepted]: {
    type: 12,
    by: 24,
    forums: [forum.digital],
    ago: 88,
    title: '手表记录的跑步距离比手机少了四百米，信哪个？',
    text: '同一条路线，手表6.2公里，手机6.6公里。小区里高楼比较多。',
    question: { reward: 50, look: 0 },
    talk: [
      [
        13,
        '信手表。手机放口袋里，在高楼之间定位会来回跳，跳一次就多算几十米。去操场跑十圈，对一下哪个更接近四公里。',
        [24, '去操场试了，手表3.98，手机4.3，破案了！'],
        [13, '收工'],
      ],
      [15, '我两个都不信，我信腿。'],
    ],
  },
  [post.questionPaidLook]: {
    type: 12,
    by: 35,
    forums: [forum.books],
    ago: 54,
    title: '想转行做编辑，没有经验，第一份简历应该怎么写？',
    text: '学的是会计，工作了四年。平时写读书笔记，攒了大概三十篇。',
    question: { reward: 100, look: 10 },
    talk: [
      [27, '把三十篇挑出三篇，改到不能再改，附在简历后面。编辑看稿子，不看形容词。'],
      [21, '会计是优势。财经类的出版社很缺看得懂报表的编辑，从那里开始投。'],
    ],
  },

  [post.ownQuestion]: {
    type: 12,
    by: 1,
    forums: [forum.kitchen],
    topics: [topic.dinner],
    ago: 210,
    title: '汤总是浑的，怎么煮才清？',
    text: '排骨焯过水，小火炖了两个小时，还是一层沫。',
    photos: [photo('dish', 6), photo('dish', 7)],
    question: { reward: 30 },
    more: { column_id: coursesOnPost(course.film) },
  },
  [post.ownAcceptedQuestion]: {
    type: 12,
    by: 1,
    forums: [forum.hiking],
    ago: 330,
    title: '膝盖不好，下山用不用护膝？',
    text: '上山没事，下山走一个小时就疼。',
    question: { reward: 20, look: 5 },
    talk: [[3, '护膝只是提醒你慢一点。先用两根登山杖，步子小，脚尖先落地。']],
  },

  [post.event]: {
    type: 13,
    by: 30,
    forums: [forum.notices],
    ago: 28,
    title: '换书市集：带一本来，换一本走',
    photos: [photo('books', 5, 1200, 675)],
    text: `<p>家里总有几本看完了舍不得扔的书。这个周末，让它们去认识新的人。</p><h3>怎么换</h3><ol><li>每人最多带五本，品相整洁，教材和杂志除外。</li><li>在扉页夹一张小纸条，写一句想对下一个读者说的话。</li><li>下午四点以后可以自由交换。</li></ol><p>现场有热茶，请自带杯子。</p>`,
    event: {
      id: knownEvents.open,
      place: '湖东路18号 老图书馆一楼',
      onSite: true,
      seats: '60人',
      enrollFrom: onDay(-2, 9),
      enrollTo: onDay(untilSaturday(4) - 1, 18),
      from: onDay(untilSaturday(4), 14),
      to: onDay(untilSaturday(4), 18),
      enrolled: new Set([12, 27, 7, 35, 21, 29]),
      collectedBy: new Set(),
    },
    talk: [
      [27, '带五本，已经开始写纸条了'],
      [12, '可以带猫吗', [30, '猫可以来，猫不能换[Cat]']],
    ],
  },
  [post.eventEnded]: {
    type: 13,
    by: 8,
    forums: [forum.street],
    ago: 500,
    title: '手机摄影入门：两个小时，只讲光',
    photos: [photo('city', 8, 1200, 675)],
    text: `<p>不讲参数，不讲滤镜。带上你的手机，从窗边走到街上，看光怎么落在东西上。</p>`,
    event: {
      id: knownEvents.ended,
      place: '',
      onSite: false,
      seats: '100人',
      enrollFrom: onDay(-20, 9),
      enrollTo: onDay(-12, 18),
      from: onDay(-11, 19),
      to: onDay(-11, 21),
      fee: { yuan: 9.9 },
      enrolled: new Set([1, 14, 20, 23]),
      collectedBy: new Set([1]),
    },
    talk: [[20, '学会了找窗户，值了']],
  },
  [post.photoWalk]: {
    type: 13,
    by: 8,
    forums: [forum.street],
    ago: 90,
    title: '周六扫街：从老码头走到面馆',
    photos: [photo('street', 21, 1200, 675)],
    text: `<p>两公里，三个小时，每人只准拍三十六张。最后在面馆里互相挑一张。</p>`,
    event: {
      id: knownEvents.photoWalk,
      place: '老码头售票处门口',
      onSite: true,
      seats: '20人',
      enrollFrom: onDay(-3, 9),
      enrollTo: onDay(untilSaturday(3) - 1, 18),
      from: onDay(untilSaturday(3), 9),
      to: onDay(untilSaturday(3), 12),
      enrolled: new Set([1, 20, 29]),
      collectedBy: new Set(),
    },
    talk: [[1, '下雨也去吗？', [8, '小雨照常，雨天的石板路更好拍']]],
  },

  [post.anonymous]: {
    by: 18,
    ago: 15,
    text: '入职第三周，还是不敢在群里说话。每次打好字又删掉。大家也是这样过来的吗？',
    anonymous: true,
    views: 4460,
    talk: [
      [28, '我第一个月只发过“收到”。慢慢来'],
      [9, '我也是！现在话最多的就是我', { anonymous: true }],
      [16, '先从回一个表情开始[Smiling]'],
    ],
  },
  [post.mentions]: {
    by: 30,
    forums: [forum.notices],
    ago: 19,
    text: '周六市集的分工排好啦，茶水和签到请两位多费心，物料找设计中心的同学领。',
    more: {
      at_user: [
        { uid: 28, nickname: '赵一鸣', real_name: '赵一鸣', user_position: '产品经理' },
        { uid: 12, nickname: '青柠不酸' },
      ],
      at_department: [{ dep_name: '设计中心' }],
    },
    talk: [
      [12, '收到，签到交给我'],
      [28, '茶水OK'],
    ],
  },
  [post.goods]: {
    by: 25,
    forums: [forum.kitchen],
    ago: 34,
    text: '很多人问我煲汤的锅和陈皮在哪买，都放在下面了。先看课再买也行，锅不挑人。',
    photos: [photo('dish', 9)],
    more: {
      column_id: coursesOnPost(course.film),
      product_id: goodsOnPost(goods.pot, goods.peel, goods.mitts),
    },
    talk: [
      [16, '锅用了半年，回来点赞'],
      [11, '课要钱吗？', [25, '一杯奶茶钱，前三分钟先看看']],
    ],
  },
  [post.attachments]: {
    by: 28,
    forums: [forum.digital],
    ago: 39,
    title: '把家里的账记清楚：我用了三年的表格，送给你们',
    text: '<p>三个附件：空白表格、我自己去年的样子（数字改过），还有一页使用说明。</p><p>只有一条建议：每周日晚上花十分钟，不要每天记。</p>',
    photos: [photo('desk', 6)],
    more: {
      file: [
        { id: 601, name: '家庭账本（空白）.xlsx', url: publicFile('file/601.xlsx'), size: 48_230 },
        {
          id: 602,
          name: '示例',
          fileName: '示例',
          fileFormat: '.pdf',
          url: publicFile('file/602.pdf'),
          size: 1_204_000,
        },
        { id: 603, name: '使用说明.第二版.docx', url: publicFile('file/603.docx'), size: 96_400 },
      ],
    },
    talk: [
      [16, '周日记账这条救了我的婚姻'],
      [19, '已经填了两周，发现钱都花在奶茶上'],
    ],
  },
  [post.threeForums]: {
    by: 1,
    forums: [forum.kitchen, forum.balcony, forum.hiking],
    ago: 43,
    text: '自己种的小番茄，自己做的三明治，背到山顶吃掉。一百天学会一件事，今天是第七十三天。',
    photos: [photo('dish', 14), photo('balcony', 10), photo('mountains', 7)],
    topics: [16, topic.weekend],
    talk: [
      [3, '下次记得给领队也带一个'],
      [36, '番茄品种告诉我！', [1, '千禧，结果特别勤快']],
    ],
  },

  [post.ownArticle]: {
    by: 1,
    forums: [forum.kitchen],
    topics: [topic.dinner],
    ago: 30,
    title: '一百天学做饭，第七十天的总结',
    text: `<h2>先说结论</h2><p>会做的菜从<strong>两道</strong>变成了<span style="font-size: 18px; font-weight: 500">三十一道</span>，<span style="color: #D24935">切到手四次</span>。</p><table><tbody><tr><th>菜</th><th>几次才像样</th></tr><tr><td>番茄炒蛋</td><td>3</td></tr><tr><td>红烧肉</td><td>9</td></tr></tbody></table><p><img src="${thumbnail(9)}"></p><video src="${publicFile('video/wide.mp4')}" controls></video><ol><li>火先小后大。</li><li>盐最后放。</li></ol><p style="text-align: center">下一站：做鱼。</p>`,
    more: {
      cover: thumbnail(14),
      cover_mode: 'big_cover',
      audio_id: '1',
      audio_url: publicFile('audio/reading.mp3'),
      audio_time: 12,
      file: [{ id: 604, name: '三十一道菜的清单.pdf', url: publicFile('file/604.pdf'), size: 204_800 }],
      product_id: goodsOnPost(goods.pot),
      at_user: [{ uid: 12, nickname: '青柠不酸' }],
    },
    pay: { parts: ['content'], in: 1, amount: 20, free: 50 },
  },

  [post.paidText]: {
    by: 21,
    forums: [forum.hiking],
    ago: 60,
    title: '一条河为什么会改道？从两次大洪水讲起',
    text: `<p>黄河下游的河床比两岸的城市还高，站在开封的街上，河在你头顶十米的地方流过。</p><p>每年十几亿吨泥沙从高原下来，一半留在了河道里。河床一年年抬高，堤坝一年年加高，直到某个雨季，水找到了最薄弱的那一段。</p><h3>第一次：1128年</h3><p>为了阻挡军队，人们自己掘开了堤。河水向南夺了淮河的路，一走就是七百年。</p><h3>第二次：1855年</h3><p>铜瓦厢决口，河又回到了北边。那一年决口时正在汛期，口门一夜之间冲到了两公里宽。</p><p>看懂一条河，其实是看懂人和土地之间的账。</p>`,
    photos: [photo('lake', 7, 1600, 900)],
    pay: { parts: ['content'], in: 0, amount: 3, free: 30 },
    paidBy: new Set([3]),
    talk: [
      [3, '三块钱听了一堂大课'],
      [27, '建议配一张地图'],
    ],
  },
  [post.paidPictures]: {
    by: 8,
    forums: [forum.street],
    ago: 72,
    text: '凌晨四点的批发市场，一组六张原片，可以商用。第一张免费看。',
    photos: [14, 15, 16, 17, 19, 20].map(number => photo('street', number, 1600, 1067)),
    pay: { parts: ['picture'], in: 1, amount: 50 },
    paidBy: new Set([29]),
    talk: [[29, '买了，做海报正合适']],
  },
  [post.paidFile]: {
    by: 17,
    forums: [forum.workshop],
    ago: 84,
    title: '旧门板小桌的图纸和下料单',
    text: '<p>图纸按一比十画的，A3打印正好。下料单里每块板都标了纹理方向。</p><p>正文免费，图纸收两个币，算请我喝杯水。</p>',
    photos: [photo('wood', 6)],
    pay: { parts: ['file'], in: 2, amount: 2 },
    more: {
      file: [{ id: 605, name: '小桌图纸.pdf', url: publicFile('file/605.pdf'), size: 2_380_000 }],
    },
    talk: [[7, '等我有院子了就做']],
  },

  [post.commentsClosed]: {
    by: 2,
    forums: [forum.notices],
    ago: 110,
    title: '社区规则更新说明',
    text: '<p>从本周起，匿名帖的作者也可以删除自己的帖子；被举报的评论会在两小时内处理。</p><p>这篇公告不开放评论，有问题请私信澜汀小助手。</p>',
    commentsClosed: true,
    more: { is_announce: 1, from: 'HouTai' },
  },
  [post.noComments]: {
    by: 9,
    ago: 0.2,
    text: '第一次在这里发东西。窗外在下雨，水壶快开了。',
    photos: [photo('street', 18)],
  },
  [post.twoComments]: {
    by: 36,
    forums: [forum.balcony],
    ago: 7.5,
    text: '小葱剪完第三茬了，它好像不知道累。',
    photos: [photo('balcony', 11)],
    talk: [
      [7, '我家的第一茬还没长出来'],
      [25, '葱油拌面安排上'],
    ],
  },
  [post.threeComments]: {
    by: 10,
    forums: [forum.cycling],
    ago: 21,
    text: '链条上油的正确时间是骑完，不是骑之前。骑之前上油，等于请灰尘上车。',
    photos: [photo('road', 3)],
    talk: [
      [24, '难怪我的链条一直是黑的'],
      [15, '冬天用干性油还是湿性油？'],
      [10, '雪地用湿性的，骑完记得擦'],
    ],
  },
  [post.fortyFiveComments]: {
    by: 1,
    forums: [forum.kitchen],
    topics: [topic.dinner],
    ago: 38,
    title: '你吃过最好吃的一碗面，是在哪里？',
    text: '<p>我先来：大学东门外的巷子里，老板从来不问加不加辣，看一眼就知道。毕业那天他多给了我一个卤蛋，没收钱。</p><p>店去年关了。想听听你的那一碗。</p>',
    photos: [photo('noodles', 1)],
    views: 21_400,
    likes: 1893,
    more: { index_top: 1, is_essence: 1, reward_open: 1 },
    talk: noodles(),
  },
  [post.manyComments]: {
    by: 2,
    forums: [forum.notices],
    ago: 340,
    title: '留言簿：路过的人都来写一句话吧',
    text: '<p>写什么都可以：今天的天气、正在听的歌、刚刚做完的一件小事。每年年底，我们会把这本留言簿印出来，寄给写过的人。</p>',
    views: 88_120,
    likes: 4021,
    guests: 2000,
  },

  [post.inReview]: {
    by: 1,
    forums: [forum.hiking],
    ago: 0.6,
    text: '周日去看红叶，有没有人知道东坡的停车场开没开？',
    photos: [photo('forest', 3)],
    review: true,
  },
  [post.membersOnly]: {
    by: 16,
    ago: 90,
    title: '给新手爸妈的夜奶生存手册',
    text: '<p>两个孩子，八百多个夜晚，总结成一页纸。登录后可见，因为里面有几张娃的照片。</p><p>一、能睡就睡，碗明天再洗。二、谁先醒谁起来，不要记账。三、凌晨三点想的问题，都不算问题。</p>',
    photos: [photo('night', 7)],
    readers: 'members',
    talk: [[24, '第二条我和老婆都签字了']],
  },
  [post.paidForum]: {
    by: 8,
    forums: [forum.photoClass],
    ago: 48,
    title: '第十九周作业点评：一扇窗，五种光',
    text: '<p>这周收到四十三份作业，挑了五张来讲。共同的问题是曝光都偏高了半档，窗外的信息丢了。</p>',
    photos: [photo('city', 10)],
    talk: [[29, '原来我就是那半档']],
  },
  [post.noAccess]: {
    by: 28,
    forums: [forum.colleagues],
    ago: 53,
    text: '下周三茶水间换新咖啡机，旧的那台想要的同事找我登记，抽签。',
    readers: 'staff',
    talk: [
      [29, '登记！'],
      [30, '加一'],
    ],
  },
  [post.guide]: {
    by: knownMembers.admin,
    forums: [forum.notices],
    ago: 2400,
    title: '新人指南：五分钟认识澜汀',
    photos: [photo('fields', 2, 1600, 1067)],
    text: guide,
  },
  [post.noAvatar]: {
    by: 31,
    ago: 4.8,
    text: '大家好，我是新来的，请问头像在哪里换？',
    talk: [
      [2, '在“我的”页面点一下自己的昵称就能进去啦，欢迎你[Waing]'],
      [1, '欢迎欢迎'],
    ],
  },
})

/** How the community works, for those who have just come. */
const guide = `<p>欢迎你来。不用急着把每个角落都逛完，先知道这几件事就够了。</p>
  <h2>一、先领积分</h2>
  <p>首页的<strong>签到</strong>每天都有积分，连续七天更多。完善资料、关注三个人，<strong>新手任务</strong>还会再送 50 积分。积分可以在商城里的<strong>积分商城</strong>换东西，下单时也能抵一点现金。</p>
  <h2>二、找到你的版块</h2>
  <p>户外、厨房、街拍、养猫养狗，各有各的<strong>版块</strong>。点“加入”，它的新内容就会出现在首页的“版块”里。</p>
  <h2>三、说点什么</h2>
  <p>点首页右上角的加号，写一句话、发几张照片都行。有问题就选“提问”，可以悬赏积分；采纳了谁的回答，悬赏就归谁。</p>
  <h2>四、买东西和退款</h2>
  <p>商城支持微信、支付宝和余额，用余额要先设置支付密码。包裹寄出之前都可以退：打开“我的”里的“待发货”，进入订单，点“申请退款”，钱会原路退回。</p>
  <h2>五、遇到问题</h2>
  <p>收不到验证码、忘了密码：登录页右下角有<strong>登录遇到问题</strong>。其他事情，在“消息”里私信“澜汀小助手”。</p>`

/**
 * Addresses for the pictures in comments, made without a size, unlike `thumbnail`. The comments
 * use numbers 2 to 4, as the post itself already shows noodle photo 1. As a constant it has no
 * value until the module has run down to this line; `noodles` is hoisted, but calling it earlier
 * would throw at the first picture.
 */
const noodle = (number: number) => addressOf(square('noodles', number))

/** 45 comments, the first with 25 replies. */
function noodles(): Talk[] {
  // The 44 comments after the opening one. Each starts with the member's id and the text, then may
  // have an object of options, then its replies in the same form. Keep the order, since later
  // comments lean on earlier ones: member 18 adds a second bowl to the first, member 27 offers to
  // print the map that member 21 has just proposed, and member 10 asks for a copy of the booklet
  // that member 1 announces one line before. Member 12 speaks of having read the thirtieth
  // comment, so that one has to stay beyond the thirtieth place.
  const said: Talk[] = [
    [25, '广州西关，竹升面，老板七十多岁还自己压面。', { pictures: [noodle(2), noodle(3)] }],
    [26, '郑州，烩面，汤是真的熬了一夜。'],
    [18, '重庆，楼下，小面，加煎蛋。不接受反驳。'],
    [3, '山上，泡面，零下五度，谁吃谁知道。'],
    [21, '兰州，早上六点，二细，汤清得能看见碗底的字。'],
    [15, '哈尔滨，冷面，冬天吃，牙齿打架也要吃完。'],
    [16, '我妈做的手擀面，现在她和不动面了，换我做给她吃。'],
    [35, '贵阳，肠旺面，辣得掉眼泪，刚好那天想哭。'],
    [12, '苏州，头汤面，为了它我五点起床。'],
    [10, '环岛的第六天，路边摊的切仔面，老板说骑车的人面加量。'],
    [4, '公司楼下便利店的乌冬，加班到十一点的那种好吃。'],
    [19, '天津，打卤面，注意：没有香菜。'],
    [27, '武汉，热干面，二十年前三毛五一碗。'],
    [11, '潮汕，粿条算面吗？算的话就是它。'],
    [23, '喀什，拌面，可以一直加面不加钱，我加了三次。'],
    [36, '福州，拌面配扁肉，永远的搭档。'],
    [24, '减肥第一个月结束那天，奖励自己的一碗牛肉面。'],
    [14, '海口，抱罗粉。我知道是粉，但它值得。'],
    [6, '大理，饵丝，没有招牌的那家。'],
    [7, '宿舍里用电饭锅偷偷煮的挂面，四个人分一碗。'],
    [28, '出差回来，家里留的那一碗，坨了，也最好吃。'],
    [29, '外婆的阳春面，猪油、酱油、葱花，什么都没有，什么都有。'],
    [13, '西安，油泼面，滋啦一声，值两块钱。'],
    [5, '我做面包的，但我承认面条更难。'],
    [20, '西宁，炮仗面，名字就赢了。'],
    [22, '自己煮的，猫抢走了一片牛肉，它觉得是最好吃的一碗。'],
    [8, '北京胡同里的炸酱面，菜码八样，一样不能少。'],
    [9, '考研结束那天晚上，一个人吃的酸辣粉。'],
    [30, '团建迷路找到的一家刀削面，后来再也没找到。'],
    [17, '木工房隔壁的臊子面，老板拿一碗面换了我一把凳子。'],
    [34, '南宁的老友粉，名字比我的昵称短，味道比我的昵称长。'],
    [31, '刚来，还没吃过，先收藏。'],
    [2, '看得小助手也饿了，下次活动就办“一碗面”怎么样？'],
    [18, '再补一碗：豌杂面，凌晨一点，刚下夜班。'],
    [26, '想起来还有我爸的捞面，蒜多到第二天不敢说话。'],
    [12, '看到第三十条的时候去下了一碗面。'],
    [35, '这个帖子应该永久置顶。'],
    [24, '完了，今晚的跑步白跑了。'],
    [16, '给孩子念了几条，他说最想吃泡面。'],
    [21, '可以画一张中国面条地图了，我来画底图。'],
    [27, '底图出来我印一百份。'],
    [1, '谢谢大家，我一条一条都看完了。等凑齐一百碗，我们做一本小册子。'],
    [10, '小册子算我一本。'],
    [4, '深夜不要点进来，真的。'],
  ]
  // The 25 replies under the opening comment, kept apart so that the nesting stays readable. They
  // are one flat list and not replies to each other, so only their order shows who answers whom:
  // members 5 and 4 talk about the corner of bread in three neighbouring lines, and 22 and 7 do
  // the same about the cat. A reply moved or put in between would break such an exchange. The one
  // that mentions 27 and 8 comes after both have spoken. Add or remove a line and the number given
  // above the function has to change too.
  const floor: Talk[] = [
    [1, '看眼神吧，我每次都是一副要哭的样子，他就少放辣'],
    [18, '重庆老板：你说的少放辣是什么意思？', { pictures: [noodle(4)] }],
    [25, '我们楼下那家也是，看一眼就知道你要双份肠粉'],
    [1, '这种老板值得一面锦旗'],
    [8, '想去拍一组“看一眼就知道”的老板们'],
    [27, '可以出书，我帮你找出版社'],
    [8, '真的吗，那我周末就出发'],
    [12, '名单我来收集，大家在这里接龙', { mentions: [27, 8] }],
    [36, '福州南后街，卖鱼丸的阿伯'],
    [26, '郑州顺河路，卖油馍头的大姐'],
    [15, '道里菜市场，卖红肠的，切多少给多少，从来不称第二次'],
    [21, '学校门口卖豆腐脑的，二十一年没换过位置'],
    [5, '我努力成为其中之一'],
    [4, '你已经是了，上次一进门你就给我留了角'],
    [5, '因为你每次都盯着那个角'],
    [23, '喀什老城做馕的大叔，他知道我要焦一点的'],
    [6, '没有招牌的饵丝店，老板娘知道我的狗要一根骨头'],
    [22, '请问有没有“看一眼就知道我家猫要什么”的'],
    [7, '猫自己都不知道它要什么'],
    [22, '有道理'],
    [17, '五金店的老何，我说一半他就把螺丝拿出来了'],
    [13, '不是我，同名'],
    [10, '淡水路口修车的师傅，听声音就知道哪颗轴承坏了'],
    [8, '已经记下十三位了，第一站就去东门'],
    [1, '店关了，但巷子还在。替我看一眼[Heart]'],
  ]
  // One opening comment and the 44 of `said` make 45, the number that the key `fortyFiveComments`
  // promises. The options have to stand third, before the replies, which `...floor` spreads in as
  // further elements of the same tuple; passing `floor` without the spread would make it a single
  // malformed reply. This is the only comment here with an id of its own,
  // `knownComments.longFloor`, so it can be found without depending on how the others are
  // numbered. It is also the only one marked `top`, and it comes first in the list as well.
  return [
    [
      11,
      '“老板从来不问加不加辣，看一眼就知道”，他是怎么知道的？',
      { id: knownComments.longFloor, top: true, likes: 366 },
      ...floor,
    ],
    ...said,
  ]
}
