import type { PointsGoodsRecord } from '@/api/shopRecords'
import { photo, type Subject } from '../pictures'
import { type Plan, planRecord } from '../sums'
import { knownPointsGoods as known } from './known'

/** Goods of the points mall. */
export interface PointsGoods {
  id: number
  name: string
  photo: [subject: Subject, number: number]
  plans: Plan[]
  info: string
  stock: number
  sold: number
  /** How many one member may have. */
  limit?: number
  /** Yuan. */
  postage?: number
  /** Nothing is sent. The buyer gets a text, a picture to show, or both. */
  code?: { text?: string; picture?: true }
}

type Row = [id: number, name: string, photo: [Subject, number], points: number, more?: Partial<PointsGoods>]

const rows: Row[] = [
  [known.points, '社区贴纸 一套十二张', ['badges', 51], 200],
  [known.money, '周年纪念徽章', ['badges', 52], 0, { plans: [{ yuan: 12 }] }],
  [known.both, '棉线环保袋', ['tote', 53], 300, { plans: [{ yuan: 9.9, score1: 300 }] }],
  [known.tokens, '限量帆布画', ['lake', 54], 0, { plans: [{ tokens: 5 }] }],
  [known.postage, '手绘明信片 八张', ['giftBox', 55], 150, { postage: 8 }],
  [known.limited, '搪瓷杯', ['cup', 56], 600, { limit: 2 }],
  [known.last, '旧版书签 最后一枚', ['bookmark', 57], 80, { stock: 1 }],
  [known.soldOut, '定制雨伞', ['umbrella', 58], 900, { stock: 0 }],
  [known.text, '咖啡店 九折券', ['ticket', 59], 100, { code: { text: 'LT-COFFEE-90' } }],
  [known.picture, '美术馆 单人票', ['ticket', 60], 500, { code: { picture: true } }],
  [known.textAndPicture, '骑行一日体验', ['ticket', 61], 800, { code: { text: 'RIDE-2046', picture: true } }],
  [12, '阳台种子包', ['planter', 62], 60],
  [13, '木质杯垫 两片', ['spoon', 63], 180],
  [14, '猫爪便签', ['badges', 64], 90],
  [15, '登山头巾', ['hat', 65], 260],
  [16, '手账胶带 三卷', ['giftBox', 66], 140],
  [17, '蜂蜜试用装', ['jar', 67], 120],
  [18, '面包店 兑换券', ['ticket', 68], 350, { code: { text: 'BREAD-0817' } }],
  [19, '折叠水杯', ['flask', 69], 420],
  [20, '旅行收纳袋', ['tote', 70], 380],
  [21, '钥匙扣 小狗', ['badges', 71], 110],
  [22, '星空投影卡', ['lamp', 72], 240],
  [23, '稻田大米 1公斤', ['pouch', 73], 450],
  [24, '热汤面券', ['ticket', 74], 300, { code: { text: 'NOODLE-12' } }],
  [25, '绿植盲选一盆', ['planter', 75], 520],
  [26, '社区年历', ['notebook', 76], 280],
]

export const pointsGoods: PointsGoods[] = rows.map(([id, name, photo, points, more]) => ({
  id,
  name,
  photo,
  plans: [{ score1: points }],
  info: '兑换后不退不换，社区承担包装费。',
  stock: 20 + ((id * 13) % 60),
  sold: (id * 47) % 400,
  ...more,
}))

/** The tabs of the points mall; `type` 1 has its goods in rows, 2 in pairs. */
export const pointsColumns: { id: number; name: string; type: 1 | 2; goods: number[] }[] = [
  { id: 1, name: '全部', type: 1, goods: pointsGoods.map(({ id }) => id) },
  {
    id: 5,
    name: '百分以内',
    type: 2,
    goods: pointsGoods.filter(({ plans }) => Number(plans[0]?.score1) <= 100).map(({ id }) => id),
  },
  { id: 2, name: '周边', type: 2, goods: pointsGoods.slice(11, 24).map(({ id }) => id) },
  { id: 3, name: '体验', type: 1, goods: [known.textAndPicture] },
  { id: 4, name: '预告', type: 2, goods: [] },
]

export function pointsGoodsRecord(item: PointsGoods): PointsGoodsRecord {
  const [subject, number] = item.photo
  const picture = (size: number, more = 0) => photo(subject, size, size, number + more)
  return {
    id: item.id,
    store_name: item.name,
    image: picture(600),
    image_150: picture(150),
    image_350: picture(350),
    slider_image: [picture(1125), picture(1125, 40)],
    sales: item.sold,
    ficti: 30,
    limit_num: item.limit ?? 0,
    stock: item.stock,
    is_virtual: item.code ? 1 : 0,
    postage: item.postage ?? 0,
    store_info: item.info,
    description: `<p>${item.name}。</p><p><img src="${picture(1000)}"></p>`,
    price_project: { item: item.plans.map(planRecord) },
  }
}
