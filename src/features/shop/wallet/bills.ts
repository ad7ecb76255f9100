import { getOrderList } from '@/api/payments'
import type { Numeric } from '@/api/records'
import { isLost, isOk, isOn, lostReply, okReply, type RawNumber, type Reply } from '@/api/reply'
import { getStaticFilePath } from '@/api/settings'
import type { BillRecord } from '@/api/shopRecords'
import { siteNow } from '@/api/siteClock'
import { date } from '@/kit/format'
import type { PayAppMethod } from '../payment'

/** What the wallet's bills are about, by `order_type`. */
export const billKinds = [
  { type: '', name: '全部' },
  { type: 1, name: '社区消费' },
  { type: 2, name: '社区收入' },
  { type: 3, name: '商城消费' },
  { type: 5, name: '钱包提现' },
  { type: 6, name: '退款' },
  { type: 7, name: '会员充值' },
  { type: 8, name: '活动报名' },
  { type: 9, name: '代币充值' },
]
/** What has become of a withdrawal, by its `status`. */
export const withdrawalStates = [
  { type: '', name: '全部' },
  { type: 0, name: '审核中' },
  { type: 2, name: '通过' },
  { type: -1, name: '不通过' },
  { type: 1, name: '已打款' },
]

const pictures: Record<string, number[]> = {
  zhichu: [1, 12],
  shouru: [2, 20, 33],
  iconfontgouwu: [3],
  'tixian-copy': [5],
  tuikuan: [6],
  topupvip: [7],
  activity: [8],
  chongzhi: [9],
  'add-circle': [10],
  tip: [11, 13],
  huidashouru: [21],
  'tuihui-wendaxuanshang': [23],
  weiguanfeiyong: [24],
  weiguanshouru: [25],
  xuanshangwenti: [26],
  'file-read': [30],
}
export function billPicture(type: unknown) {
  const name = Object.keys(pictures).find(name => pictures[name]?.includes(Number(type)))
  return name && getStaticFilePath(`wallet/type/${name}.png`)
}

/** The names of the ways to pay. Some calls have other words for the same way. */
const ways: Record<string, string | undefined> & Record<PayAppMethod, string> = {
  weixin: '微信',
  wechat: '微信',
  routine: '微信',
  weixin_app: '微信APP',
  alipay: '支付宝',
  apliay: '支付宝',
  yue: '余额',
  virtual: '代币支付',
  virtual_payment: '虚拟支付',
  apple_iap: '苹果内购',
}
export const wayToPay = (key = '') => ways[key]

/** "+12.00"; withdrawals have no sign. */
export function signedAmount(
  { amount, amount_type }: Partial<Pick<BillRecord, 'amount' | 'amount_type'>>,
  isWithdrawal: boolean,
) {
  const sign = isOn(amount_type) ? '+' : '-'
  return amount && (isWithdrawal ? amount : sign + amount)
}

/** "2024-3" */
const monthAt = (time: number) => date('Y-n', time)
export const thisMonth = () => monthAt(siteNow())

/** The numbers of the latest withdrawals. After midnight, one of a moment ago may stand in the month before. */
export async function latestWithdrawals(): Promise<Reply<RawNumber[]>> {
  const months = new Set([siteNow(), siteNow() - 3_600_000].map(monthAt))
  const lists = await Promise.all([...months].map(time => getOrderList({ time, order_type: 5 })))
  if (lists.some(isLost)) return lostReply
  // A refused list has nothing in it.
  return okReply(lists.flatMap(list => (isOk(list) ? list.data.map(({ unique }) => unique) : [])))
}

/** "2024-3-7 09:05"; nothing for a time that isn't known. */
export const transformTime = (seconds?: Numeric) =>
  Number(seconds) ? date('Y-n-j H:i', Number(seconds) * 1000) : ''
