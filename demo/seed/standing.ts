import type { DistributorState } from '@/api/shareapi'
import { courseRecord, courses } from './courses'
import { goods, goodsRecord } from './goods'
import { knownMembers } from './known'

/** What members are to the site's shop, by uid. */
export interface Standing {
  /** Days until their membership ends, which may be over; without end: null. */
  membership?: number | null
  /** Orders to pay for, to be sent, on their way, to be reviewed, and refunds. */
  orders?: [number, number, number, number, number]
  distributor: DistributorState
}

/** Anybody may sell for the site, and has only to say so. */
export const newcomer = (): Standing => ({
  distributor: { is_seller: 0, is_disable: 0, on_apply: 0, agent_way: 1, arrive_condition: 0 },
})

const buyer = (more: Partial<DistributorState>): Standing => ({
  distributor: { ...newcomer().distributor, agent_way: 3, ...more },
})

export const standings = () =>
  new Map<number, Standing>([
    [knownMembers.member, { ...newcomer(), membership: 200, orders: [2, 1, 3, 120, 0] }],
    [
      knownMembers.admin,
      { membership: null, distributor: { ...newcomer().distributor, is_seller: 1, on_apply: 1 } },
    ],
    [knownMembers.forumAdmin, { ...newcomer(), membership: -3 }],
    [
      4,
      {
        distributor: {
          ...newcomer().distributor,
          agent_way: 2,
          need_condition: ['累计消费满 500 元', '邀请 3 位好友注册'],
        },
      },
    ],
    [5, buyer({ goods_type: 'all_goods' })],
    [6, buyer({ goods_type: 'one_goods', goods: goods.map(goodsRecord)[0] })],
    [7, buyer({ goods_type: 'column_goods', goods: courses.map(courseRecord)[0] })],
    [8, { distributor: { ...newcomer().distributor, on_apply: 1 } }],
    [9, { distributor: { ...newcomer().distributor, is_disable: 1 } }],
  ])
