import { get, type Limits, list, type Nothing, okList, once, send } from './call'
import type { GoodsRecord, Numeric } from './records'
import type { Flag, Id } from './reply'

/** Whether a member may sell for the site, and else how they get there. */
export interface DistributorState {
  is_seller: Flag
  /** The right was taken away. */
  is_disable: Flag
  /** 1: an application waits for its review. */
  on_apply: Numeric
  /** 1 open to anybody, 2 after `need_condition`, 3 after buying what `goods_type` says. */
  agent_way: Numeric
  arrive_condition: Flag
  need_condition?: string[]
  goods_type?: string
  /** A product, or a column of the school: `type` 0 is a whole one. */
  goods?: Pick<GoodsRecord, 'id' | 'store_name' | 'name' | 'type'>
}
export const howToSeller = get<Nothing, DistributorState>('/shareapi/index/howToSeller', { yes: 'ok' })
/** Answers with what to tell the member. */
export const applySell = send('/shareapi/index/applySell', { yes: 'ok', method: 'GET' })
export const shareGetAgreement = get<Nothing, { agent_xieyi_config?: string }>(
  '/shareapi/index/getAgreement',
  { yes: 'ok', empty: {} },
)
/** What somebody has earned by selling. Amounts are yuan. */
interface SellerInfo {
  /** May be cashed out now. */
  has_income: Numeric
  /** The day of the month from which on last month's income may be cashed out. */
  agent_tixian_config_day?: Numeric
  total_income?: Numeric
  month_income?: Numeric
  day_income?: Numeric
  invite_code?: { code?: string }
}
export const sellerInfo = get<Nothing, SellerInfo>('/shareapi/index/sellerInfo', { yes: 'ok' })
/** Goods with what somebody earns who sells them. */
export type PromotedGoods = GoodsRecord & { show_seller?: Flag; seller_back?: Numeric }
export const sellerGoodsList = get<Nothing, PromotedGoods[]>('/shareapi/Index/sellerGoodsList', okList)
export const sellerColumnGoodsList = get<Nothing, PromotedGoods[]>(
  '/shareapi/Index/sellerColumnGoodsList',
  okList,
)
/** Posters with the code of an address. */
export const shareHaiBao = get<{ qrcode_url: string }, { haiBaoList?: { url: string }[] }>(
  '/shareapi/index/shareHaiBao',
  { yes: 'ok', empty: {} },
)
/** Somebody whom the member, or one of theirs, has brought in. */
export interface TeamMember {
  user_info?: { avatar?: string; nickname?: string }
  create_time_show: string
  order_num: Numeric
  /** Whom they have brought in themselves. */
  child_num?: Numeric
  inviter_user_info?: { nickname?: string }
}
export const myGroup = get<
  Nothing,
  {
    group_user_num?: Numeric
    level1_user_num?: Numeric
    level2_user_num?: Numeric
    leval1_user_list?: TeamMember[]
    level2_user_list?: TeamMember[]
  }
>('/shareapi/Seller/myGroup', { yes: 'ok', empty: {} })
interface Income extends SellerInfo {
  last_month_arrive_income?: Numeric
  last_month_income?: Numeric
  back_day_order_num?: Numeric
  yesterday_income?: Numeric
  back_yesterday_order_num?: Numeric
}
export const myIncome = get<Nothing, Income>('/shareapi/Seller/myIncome', { yes: 'ok' })
export const incomeStatement = get<Nothing, { agent_income_config?: string }>(
  '/shareapi/Seller/incomeStatement',
  { empty: {} },
)
interface CashOutSettings {
  has_income: Numeric
  min_out: Numeric
  /** 0: no limit. */
  max_out: Numeric
  /** The accounts that the member gave the last time. Alipay has the holder's name in `image`. */
  weixin?: { account?: string; weixin_name?: string; image?: string }
  alipay?: { account?: string; image?: string }
  /** HTML. */
  rules?: string
}
export const moneyIndex = get<Nothing, CashOutSettings>('/shareapi/Money/index', { yes: 'ok' })
export const canCashOut = get<Nothing, string>('/shareapi/Money/canCashOut', {
  isText: true,
  yes: ({ data }) => data === '可以提现',
})
export const doCashOut = once<{
  type: 'weixin' | 'alipay'
  account: string
  image: string
  out_num: number
  weixin_name?: string
}>('/shareapi/Money/doCashOut', { yes: ({ data }) => data === '提现申请成功！' })
export interface CashOutRecord {
  id: Id
  out_num: Numeric
  type: string
  account: string
  /** 0 failed, 1 and 2 under way, 3 paid out. */
  status: Numeric
  fail_reason?: string
  create_time_show?: string
  finish_time_show?: string
}
export const cashOutList = get<Nothing, { out_income?: Numeric; out_list?: CashOutRecord[] }>(
  '/shareapi/Money/cashOutList',
  { yes: 'ok', empty: {} },
)
/** An order that the member earns by. */
export interface PromotionOrderRecord {
  order_id: string
  create_time: string
  status_show: string
  /** 2 a blind box, 3 a reading of one's luck, else goods. */
  is_zg?: Numeric
  goods_title?: string
  goods_info_list?: { image?: string; store_name?: string; sku?: string; goods_title?: string }[]
  pay_money: Numeric
  back_to_my_money: Numeric
  end_time_show?: string
}
export const promotionOrders = get<Limits & { status?: number; keyword?: string }, PromotionOrderRecord[]>(
  '/shareapi/order/index',
  list,
)
