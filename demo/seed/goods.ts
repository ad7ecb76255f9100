import type { GoodsRecord } from '@/api/records'
import { photo, type Subject } from '../pictures'
import { type Plan, yuan } from '../sums'
import { knownGoods as known } from './known'

/** One choice of goods, such as a colour in a size. */
export interface Choice {
  /** The chosen values, joined with commas, in the order of the attributes. */
  values: string
  price: number
  stock: number
  /** The number of the picture, of the goods' subject. */
  photo: number
}

/** What the mall sells. Prices are in yuan. */
export interface Goods {
  id: number
  name: string
  photo: [subject: Subject, number: number]
  price: number
  /** The price before a discount. */
  was?: number
  /** The price for members with a paid membership. */
  forMembers?: number
  membersOnly?: true
  /** Used in place of the price when the site has switched on plans. The first one counts. */
  plans: Plan[]
  /** One of the innermost categories. */
  category: number
  stock: number
  sold: number
  /** The most that one member may buy. */
  limit?: number
  /** No longer sold: its page says so. */
  isGone?: true
  services: number[]
  attributes: { name: string; values: string[] }[]
  choices: Choice[]
  /** Points that the buyer gets. */
  gives?: number
  /** What distributors earn with it. */
  commission?: number
}

export const services = [
  { id: 1, name: '发货前可退', explain: '包裹寄出之前，在订单里申请退款，货款原路退回。' },
  { id: 2, name: '四十八小时发货', explain: '付款后四十八小时内寄出，节假日顺延。' },
  { id: 3, name: '积分抵现', explain: '下单时可以用积分抵扣货款，最多抵一成。' },
]

export interface Category {
  id: number
  name: string
  photo: [subject: Subject, number: number]
  inside?: Category[]
}

export const categories: Category[] = [
  {
    id: 1,
    name: '厨房',
    photo: ['dish', 1],
    inside: [
      {
        id: 11,
        name: '锅具',
        photo: ['pot', 2],
        inside: [
          { id: 111, name: '汤锅', photo: ['pot', 3] },
          { id: 112, name: '平底锅', photo: ['pan', 4] },
        ],
      },
      {
        id: 12,
        name: '餐具',
        photo: ['cup', 1],
        inside: [
          { id: 121, name: '杯壶', photo: ['kettle', 2] },
          { id: 122, name: '厨房小物', photo: ['spoon', 1] },
        ],
      },
      {
        id: 13,
        name: '食材',
        photo: ['pouch', 1],
        inside: [{ id: 131, name: '干货与蜂蜜', photo: ['jar', 2] }],
      },
    ],
  },
  {
    id: 2,
    name: '出门',
    photo: ['mountains', 1],
    inside: [
      {
        id: 21,
        name: '徒步与骑行',
        photo: ['mountains', 2],
        inside: [
          { id: 211, name: '装备', photo: ['poles', 3] },
          { id: 212, name: '背包', photo: ['backpack', 1] },
          { id: 213, name: '雨具', photo: ['raincoat', 2] },
        ],
      },
      {
        id: 22,
        name: '摄影',
        photo: ['city', 1],
        inside: [{ id: 221, name: '支架与灯', photo: ['tripod', 1] }],
      },
    ],
  },
  {
    id: 3,
    name: '在家',
    photo: ['balcony', 1],
    inside: [
      {
        id: 31,
        name: '阳台',
        photo: ['balcony', 2],
        inside: [{ id: 311, name: '种植', photo: ['planter', 1] }],
      },
      {
        id: 32,
        name: '猫狗',
        photo: ['cat', 1],
        inside: [{ id: 321, name: '猫用品', photo: ['scratcher', 2] }],
      },
      {
        id: 33,
        name: '书桌',
        photo: ['desk', 1],
        inside: [
          { id: 331, name: '文具', photo: ['notebook', 2] },
          { id: 332, name: '软装', photo: ['blanket', 1] },
        ],
      },
    ],
  },
  { id: 4, name: '节令礼盒', photo: ['giftBox', 2] },
]

type Row = [
  id: number,
  name: string,
  photo: [Subject, number],
  price: number,
  was: number,
  sold: number,
  category: number,
]

const rows: Row[] = [
  [known.choices, '手冲咖啡壶', ['kettle', 7], 89, 129, 1286, 121],
  [known.pot, '粗陶汤锅 3.5升', ['pot', 11], 168, 219, 642, 111],
  [known.peel, '五年新会陈皮 100克', ['jar', 12], 58, 0, 2310, 131],
  [known.mitts, '棉麻隔热手套', ['gloves', 3], 25, 0, 418, 122],
  [5, '折叠登山杖 一对', ['poles', 4], 139, 189, 355, 211],
  [6, '猫抓板 瓦楞纸 大号', ['scratcher', 6], 19.9, 0, 5120, 321],
  [
    known.longName,
    '黄铜书签，名字特别长，因为卖家把材质、尺寸和适合送给谁都写了进去',
    ['bookmark', 7],
    36,
    48,
    97,
    331,
  ],
  [8, '阳台育苗盆 六只装', ['planter', 8], 29, 39, 764, 311],
  [9, '轻便雨衣', ['raincoat', 9], 79, 0, 233, 213],
  [known.tripod, '便携手机三脚架 可伸缩 带蓝牙遥控', ['tripod', 3], 59, 89, 908, 221],
  [known.lamp, '补光灯', ['lamp', 4], 35, 49, 311, 221],
  [12, '搪瓷早餐杯 两只装', ['cup', 12], 45, 59, 482, 121],
  [known.memberDiscount, '手工羊毛盖毯', ['blanket', 3], 268, 329, 156, 332],
  [known.membersOnly, '会员限定帆布包', ['tote', 4], 69, 99, 88, 212],
  [known.plans, '便携茶具 一壶四杯', ['cup', 5], 128, 168, 274, 121],
  [known.soldOut, '铸铁平底锅 26厘米', ['pan', 16], 199, 259, 1033, 112],
  [known.gone, '去年的台历', ['notebook', 17], 39, 0, 640, 331],
  [known.bare, '卖家自己用过的木勺', ['spoon', 18], 8, 0, 3, 122],
  [known.tokens, '社区周年手账本', ['notebook', 19], 30, 0, 512, 331],
  [known.limited, '野营灯 可充电', ['lamp', 20], 118, 158, 267, 211],
  [21, '洋槐蜂蜜 500克', ['jar', 21], 48, 62, 890, 131],
  [22, '高山干香菇 250克', ['pouch', 22], 42, 0, 377, 131],
  [23, '石磨全麦粉 2公斤', ['pouch', 23], 26, 32, 1450, 131],
  [24, '羽毛逗猫棒 三支装', ['wand', 24], 15, 0, 2204, 321],
  [25, '登山背包 30升', ['backpack', 25], 329, 459, 121, 212],
  [26, '宽檐遮阳帽', ['hat', 26], 66, 88, 205, 213],
  [27, '相机背带 编织', ['strap', 27], 98, 0, 143, 221],
  [28, '桂花乌龙 散装 80克', ['jar', 28], 52, 68, 699, 131],
  [29, '大豆香薰蜡烛', ['jar', 29], 75, 0, 318, 332],
  [30, '园艺手套 防刺', ['gloves', 30], 22, 28, 431, 311],
  [31, '水彩本 棉浆纸 20页', ['notebook', 31], 64, 0, 92, 331],
  [32, '保温壶 1升', ['flask', 32], 109, 149, 560, 121],
  [33, '骑行手套 半指', ['halfGloves', 33], 49, 69, 187, 211],
  [34, '儿童雨靴', ['boots', 34], 59, 0, 76, 213],
  [35, '中秋点心礼盒 八枚', ['giftBox', 35], 138, 168, 45, 4],
]

/** Many more goods, for long lists. */
const cities =
  '杭州 苏州 南京 扬州 绍兴 宁波 温州 嘉兴 湖州 金华 上海 北京 天津 西安 洛阳 开封 郑州 武汉 长沙 岳阳 成都 重庆 昆明 大理 丽江 贵阳 桂林 南宁 北海 广州 深圳 珠海 佛山 潮州 厦门 泉州 福州 南昌 景德镇 九江 合肥 黄山 济南 青岛 烟台 曲阜 太原 平遥 大同 沈阳 大连 长春 哈尔滨 兰州 敦煌 西宁 银川 拉萨 喀什 海口'
const views = ['lake', 'city', 'mountains', 'street', 'sea', 'forest', 'sky'] as const
const postcards = cities.split(' ').map((city, index): Row => {
  const photo: Goods['photo'] = [views[index % views.length] ?? 'lake', 101 + index]
  return [101 + index, `城市明信片 ${city}`, photo, 6, 0, 300 - index, 331]
})

/** All combinations of the values, without those that aren't made. */
function choicesOf(
  attributes: Goods['attributes'],
  choice: (values: string[]) => Omit<Choice, 'values'> | undefined,
) {
  const all = attributes.reduce<string[][]>(
    (made, { values }) => made.flatMap(before => values.map(value => [...before, value])),
    [[]],
  )
  return all.flatMap(values => {
    const made = choice(values)
    return made ? { values: values.join(), ...made } : []
  })
}

const kettles = [
  { name: '颜色', values: ['米白', '墨绿', '深灰'] },
  { name: '容量', values: ['600毫升', '900毫升'] },
]
const sizes = [{ name: '尺码', values: ['S', 'M', 'L', 'XL'] }]

const more: Record<number, Partial<Goods>> = {
  [known.choices]: {
    attributes: kettles,
    choices: choicesOf(kettles, ([colour, size]) => {
      if (colour === '墨绿' && size === '900毫升') return
      const isOut = colour === '深灰' && size === '600毫升'
      const photo = { 墨绿: 1, 深灰: 19 }[colour ?? ''] ?? 7
      return { price: size === '900毫升' ? 109 : 89, stock: isOut ? 0 : 24, photo }
    }),
    forMembers: 79,
    gives: 20,
    commission: 8.9,
  },
  9: { attributes: sizes, choices: choicesOf(sizes, () => ({ price: 79, stock: 30, photo: 9 })) },
  [known.memberDiscount]: { forMembers: 228, gives: 50 },
  [known.membersOnly]: { membersOnly: true, forMembers: 69 },
  [known.plans]: {
    plans: [
      { yuan: 128, forMembers: 108 },
      { score1: 2600 },
      { yuan: 68, score1: 1200, forMembers: 58 },
      { tokens: 20 },
    ],
  },
  [known.pot]: { stock: 5 },
  [known.soldOut]: { stock: 0 },
  [known.gone]: { isGone: true },
  [known.bare]: { services: [], plans: [], stock: 1 },
  [known.tokens]: { plans: [{ tokens: 3 }] },
  [known.limited]: { limit: 2 },
}

export const goods: Goods[] = [...rows, ...postcards].map(([id, name, photo, price, was, sold, category]) => {
  const own = more[id] ?? {}
  return {
    id,
    name,
    photo,
    price,
    was: was || undefined,
    category,
    stock: 60 + ((id * 37) % 140),
    sold,
    services: id % 3 ? [1, 2, 3] : [1, 2],
    attributes: [],
    choices: [],
    plans: [{ yuan: price, forMembers: own.forMembers }],
    ...own,
  }
})

/** The tabs of the mall; `type` 1 has its goods in rows, 2 in two columns. */
export const goodsKinds: { id: number; title: string; type: 1 | 2; goods: number[] }[] = [
  {
    id: 1,
    title: '推荐',
    type: 1,
    goods: goods
      .filter(({ isGone }) => !isGone)
      .slice(0, 26)
      .map(({ id }) => id),
  },
  { id: 2, title: '新到', type: 2, goods: [35, 31, 28] },
  { id: 3, title: '预售', type: 2, goods: [] },
]

const categoryNames = new Map(
  (function all(list: Category[]): Category[] {
    return list.flatMap(category => [category, ...all(category.inside ?? [])])
  })(categories).map(({ id, name }) => [id, name]),
)

export const goodsPhoto = ({ photo: [subject, number] }: Pick<Goods, 'photo'>, size: number) =>
  photo(subject, size, size, number)

/** Goods as lists show them. */
export const goodsRecord = (item: Goods) =>
  ({
    id: item.id,
    store_name: item.name,
    image: goodsPhoto(item, 600),
    image_150: goodsPhoto(item, 150),
    price: yuan(item.price),
    ot_price: item.was ? yuan(item.was) : '',
    member_price: yuan(item.forMembers ?? item.price),
    is_member_discount: item.forMembers && !item.membersOnly ? 1 : 0,
    is_member_goods: item.membersOnly ? 1 : 0,
    is_free: 0,
    free_show: 0,
    sales: item.sold,
    stock: item.choices.length ? item.choices.reduce((sum, { stock }) => sum + stock, 0) : item.stock,
    services: services.filter(({ id }) => item.services.includes(id)).map(({ id, name }) => ({ id, name })),
    cate_name: categoryNames.get(item.category) ?? '',
  }) satisfies GoodsRecord

/** Goods as posts carry them. */
export const goodsOnPost = (...ids: number[]) =>
  goods.filter(({ id }) => ids.includes(id)).map(item => [goodsRecord(item)])
