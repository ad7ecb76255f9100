import { expect, test } from 'vitest'
import type { DueOrder } from '@/store/openPay'
import { factsOf } from './purchaseFacts'

const success = (more = '') => `/packageB/pay/pay_success?midKey=7${more}`
const intro = '/packageA/forum-detail/index?fid=17'
const [box, luck] = ['/packageD/blind-box/detail?id=3', '/packageD/blind-box/luck']
const shopOrder = '/packageB/order/detail?id=7'
const columnOrder = '/packageC/columnsOrder/detail?id=7'
const bookshelf = '/packageC/bookShelf/myBuy?is_column=1'
const column = { purchase: 'school', productId: 5, opentype: '0' } as const

/** Where it leads: paid in an app, not paid there, paid with the password, given up. Without apps the last two. */
type Row = [string, Partial<DueOrder>, ...(string | undefined)[]]
test.each<Row>([
  [
    'mall order',
    { purchase: 'mall' },
    success('&purchase=mall'),
    shopOrder,
    success('&purchase=mall'),
    shopOrder,
  ],
  [
    'listed mall order',
    { purchase: 'mall', source: 'orderList' },
    success('&purchase=mall'),
    shopOrder,
    success('&purchase=mall'),
    undefined,
  ],
  [
    'points order',
    { purchase: 'points', id: 9 },
    success('&purchase=points'),
    '/packageC/points-goods/detail?id=9',
    success('&purchase=points'),
    undefined,
  ],
  ['column', column, bookshelf, columnOrder, success('&purchase=school&productId=5&opentype=0'), columnOrder],
  [
    'listed column',
    { ...column, source: 'orderList' },
    bookshelf,
    columnOrder,
    success('&purchase=school&productId=5&opentype=0'),
    undefined,
  ],
  ['order without a kind', { source: 'orderList' }, success(), shopOrder, success(), undefined],
  [
    'membership',
    { purchase: 'membership', source: 'orderList' },
    '/packageB/member/member-center',
    '/packageB/member/member-center',
    success('&purchase=membership'),
    undefined,
  ],
  [
    'tokens',
    { purchase: 'tokens', source: 'orderList', id: 2 },
    '/packageB/wallet/recharge?plan=2',
    '/packageB/wallet/recharge?plan=2',
    success('&purchase=tokens'),
    undefined,
  ],
  [
    'activity',
    { purchase: 'activity', id: 9 },
    success('&purchase=activity'),
    '/packageC/activity/detail?id=9',
    success('&purchase=activity'),
    '/packageC/activity/apply?id=9',
  ],
  ['forum', { purchase: 'forum', fid: 17 }, intro, intro, intro, intro],
  ['question', { purchase: 'question', fid: 17 }, '/packageA/forum-detail/normal?fid=17', undefined],
  [
    'question without a forum',
    { purchase: 'question', fid: '' },
    '/packageA/ucard/ucard?forumType=12',
    undefined,
  ],
  ['paid answer', { purchase: 'paidAnswer', fid: 4 }, '/packageA/post-page/post-page?id=4', undefined],
  ['box', { purchase: 'box', boxId: 3 }, `${box}&orderId=7`, box, `${box}&orderId=7`, box],
  ['luck', { purchase: 'luck' }, `${luck}?order_id=7`, luck, `${luck}?order_id=7`, luck],
])('%s', (_, order, ...addresses) => {
  const roads =
    addresses.length === 4
      ? (['app', 'failed', 'password', 'left'] as const)
      : (['password', 'left'] as const)
  const whole = { orderId: 7, ...order } as const
  expect(roads.map(road => factsOf(whole.purchase).roads(whole, true)[road])).toEqual(addresses)
})
