import type { DistributorState } from '@/api/promotion'
import { courseRecord, courses } from './courses'
import { goods, goodsRecord } from './goods'
import { knownMembers } from './known'

/** A member who doesn't sell for the site yet, but can begin at any time. */
export const notYet = (more?: Partial<DistributorState>): DistributorState => ({
  is_seller: 0,
  is_disable: 0,
  on_apply: 0,
  agent_way: 1,
  arrive_condition: 0,
  ...more,
})

/** Members who sell for the site, or have asked to, by uid. Some have to do something first. */
export const distributors = () =>
  new Map<number, DistributorState>([
    [knownMembers.admin, notYet({ is_seller: 1, on_apply: 1 })],
    [4, notYet({ agent_way: 2, need_condition: ['累计消费满 500 元', '邀请 3 位好友注册'] })],
    [5, notYet({ agent_way: 3, goods_type: 'all_goods' })],
    [6, notYet({ agent_way: 3, goods_type: 'one_goods', goods: goods.map(goodsRecord)[0] })],
    [7, notYet({ agent_way: 3, goods_type: 'column_goods', goods: courses.map(courseRecord)[0] })],
    [8, notYet({ on_apply: 1 })],
    [9, notYet({ is_disable: 1 })],
  ])
