export interface Member {
  uid: number
  nickname: string
  signature: string
  region: string
  /** 0 "保密", 1 "男", 2 "女" */
  sex: 0 | 1 | 2
  level: number
  /** How many days before the site's first one they registered; negative for those who came later. */
  joined: number
  /** Certification, shown after the name. */
  title?: string
  /** Members of the organisation that runs the site are shown with name, department and position. */
  staff?: { name: string; department: string; position: string }
  /** Rights over the whole site. */
  admin?: true
  /** Administers every forum. */
  superModerator?: true
  /** Recommends posts to channels, and has no further rights over them. */
  channelEditor?: true
  /** Muted by an administrator: may read, not write. */
  muted?: true
  /** Their card can't be opened any more. */
  disabled?: true
  noAvatar?: true
  /** The addresses of pictures that they have uploaded in place of the drawn ones. */
  avatar?: string
  background?: string
  redName?: true
  /** Buys without a login. */
  isGuest?: true
}

type Row = [uid: number, nickname: string, region: string, sex: 0 | 1 | 2, level: number, signature: string]

const rows: Row[] = [
  [1, '林间小鹿', '浙江', 2, 7, '慢慢走，欣赏啊'],
  [2, '澜汀小助手', '浙江', 0, 15, '有问题随时找我，工作日九点到六点在线'],
  [3, '老周爱爬山', '四川', 1, 12, '山在那里，膝盖也还在'],
  [4, '半糖去冰', '广东', 2, 6, '咖啡因依赖，早睡失败'],
  [5, '阿布的面包房', '上海', 2, 9, '一周烤三次，失败两次'],
  [6, '山野听风', '云南', 1, 10, '在大理住第四年，养一条狗两只猫'],
  [7, '木木夕', '江苏', 2, 5, '植物杀手改造中'],
  [8, '快门不等人', '北京', 1, 11, '只拍街头，不修图'],
  [9, '小满未满', '湖南', 2, 4, ''],
  [10, '骑行的阿K', '福建', 1, 8, '环岛两次，爆胎七次'],
  [11, '鱼丸粗面', '广东', 1, 3, '没有粗面'],
  [12, '青柠不酸', '浙江', 2, 6, '读书、做手帐、给猫当床'],
  [13, '修电脑的老何', '陕西', 1, 13, '有事说事，别问在吗'],
  [14, '一颗椰子', '海南', 2, 5, '冲浪三年，刚学会站起来'],
  [15, '北方的河', '黑龙江', 1, 9, '零下三十度照样跑步'],
  [16, '豆豆妈妈', '山东', 2, 7, '两个孩子，三餐四季'],
  [17, '周末木工', '河北', 1, 8, '手指齐全'],
  [18, '晚风', '重庆', 2, 2, ''],
  [19, '不吃香菜协会会长', '天津', 1, 6, '入会请私信'],
  [20, '云朵收集者', '青海', 2, 4, '抬头看看，今天的云不一样'],
  [21, '沈老师', '浙江', 1, 14, '在高中教了二十一年地理'],
  [22, '橘猫有十斤', '湖北', 2, 7, '其实是十二斤'],
  [23, 'Momo在路上', '新疆', 2, 8, '下一站还没想好'],
  [24, '夜跑的大熊', '安徽', 1, 5, '体重和配速一起往下掉'],
  [25, '陈皮', '广东', 1, 10, '新会人，家里真的有陈皮'],
  [26, '西瓜切一半', '河南', 2, 3, '中间那勺归我'],
  [27, '旧书与猫', '江苏', 1, 9, '收旧书，不收旧猫'],
  [28, '赵一鸣', '浙江', 1, 8, '产品体验欢迎来聊'],
  [29, '许清如', '浙江', 2, 9, '负责社区里好看的部分'],
  [30, '方圆', '浙江', 1, 7, '活动报名找我'],
  [31, '新来的同学', '江西', 0, 1, ''],
  [32, '低价代购加我', '未知', 0, 1, ''],
  [33, '吵架王', '辽宁', 1, 2, '先冷静一下'],
  [34, '名字特别长的一位用户到底能不能显示完整呢', '广西', 0, 4, '测试一下昵称上限'],
  [35, '苏打水', '贵州', 2, 5, '气泡还在'],
  [36, '阿婆的菜园', '福建', 2, 6, '今年的丝瓜多到送不完'],
  [37, '总版主老郑', '浙江', 1, 1, '每个版块都逛一遍，再睡觉'],
  [38, '频道编辑小顾', '浙江', 2, 1, '好内容值得多几个人看到'],
  // Another member has the same name.
  [39, '晚风', '山西', 1, 1, '不是重庆的那位'],
  // The next ones only read, and sometimes fill in a questionnaire.
  [40, '一只慢羊', '内蒙古', 1, 1, ''],
  [41, '桂花糖藕', '江苏', 2, 1, ''],
  [42, '早八人', '湖北', 1, 1, ''],
  [43, '南门小吃', '四川', 2, 1, ''],
  [44, '半亩花田', '河南', 2, 1, ''],
  [45, '听雨', '江西', 0, 1, ''],
  [46, '蓝色自行车', '浙江', 1, 1, ''],
  [47, '隔壁小李', '山东', 1, 1, ''],
  [48, '柚子茶', '广西', 2, 1, ''],
  [49, '第七个夏天', '海南', 2, 1, ''],
  [50, '木头人', '吉林', 1, 1, ''],
  [51, '番茄炒蛋', '甘肃', 0, 1, ''],
  [52, '十三楼', '上海', 1, 1, ''],
  [53, '小雪', '黑龙江', 2, 1, ''],
  [54, '向阳而生', '宁夏', 2, 1, ''],
]

const more: Record<number, Partial<Member>> = {
  2: { admin: true, title: '官方账号', redName: true },
  3: { title: '户外领队' },
  5: { title: '烘焙达人' },
  8: { title: '签约摄影师' },
  13: { title: '数码答主' },
  21: { title: '认证教师' },
  25: { title: '美食作者' },
  28: { staff: { name: '赵一鸣', department: '产品中心', position: '产品经理' } },
  29: { staff: { name: '许清如', department: '设计中心', position: '视觉设计师' } },
  30: { staff: { name: '方圆', department: '运营中心', position: '活动运营' } },
  31: { noAvatar: true, joined: 1 },
  32: { disabled: true },
  33: { muted: true },
  37: { superModerator: true },
  38: { channelEditor: true },
  54: { noAvatar: true, joined: 1 },
}

export const members: Member[] = rows.map(([uid, nickname, region, sex, level, signature]) => ({
  uid,
  nickname,
  region,
  sex,
  level,
  signature,
  joined: 20 + level * 83 + (uid % 7) * 9,
  ...more[uid],
}))

/** Whether a member is new: then they have no notices, points and the like from before the first day. */
export const isNew = ({ joined }: Pick<Member, 'joined'>) => joined <= 1

/** Authors for what is dealt out by number, such as reviews. In the place of a new member stands the one before. */
export const authors = members.map((member, place) => (isNew(member) && members[place - 1]) || member)
