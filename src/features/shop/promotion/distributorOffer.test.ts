import { expect, test } from 'vitest'
import type { DistributorState } from '@/api/promotion'
import { distributorOffer } from './distributorOffer'

const state = { is_seller: 0, is_disable: 0, on_apply: 0, agent_way: 3, arrive_condition: 0 } as const
const column = { goods_type: 'column_goods', goods: { id: 3, name: '地理课' } }

test.each<[Partial<DistributorState>, object]>([
  [{ on_apply: '1', agent_way: 1 }, { button: '好的' }],
  [{ agent_way: 1 }, { leads: 'application' }],
  [{ agent_way: 2, arrive_condition: 1 }, { leads: 'application' }],
  // After a refusal one may apply again.
  [{ agent_way: 1, on_apply: 2 }, { leads: 'application' }],
  [
    { agent_way: 2, need_condition: ['甲', '乙'] },
    { conditions: ['甲', '乙'], button: '好的' },
  ],
  [{ goods_type: 'all_goods' }, { conditions: ['购买任意商品'], button: '我知道了' }],
  [
    { goods_type: 'one_goods', goods: { id: 3, store_name: '水壶' } },
    { conditions: ['购买指定商品：水壶'], leads: { to: '/packageB/product/product?id=3' } },
  ],
  [
    { ...column, goods: { ...column.goods, type: 0 } },
    {
      conditions: ['购买指定专栏：地理课'],
      leads: { to: '/packageC/columnsDetails/columnsDetails?id=3&type=0' },
    },
  ],
  [{ ...column, goods: { ...column.goods, type: 2 } }, { conditions: ['购买指定单品：地理课'] }],
])('%o is told %o', (given, told) => {
  expect(distributorOffer({ ...state, ...given })).toMatchObject(told)
})
