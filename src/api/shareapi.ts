import { get, type Nothing, send } from './call'
import type { GoodsRecord, Numeric } from './records'
import type { Flag } from './reply'

// Members who sell for the site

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
export const howToSeller = get<Nothing, DistributorState>('/shareapi/index/howToSeller')
/** Answers with what to tell the member. */
export const applySell = send<Nothing, string>('/shareapi/index/applySell', { method: 'GET' })
export const shareGetAgreement = get('/shareapi/index/getAgreement')
export const sellerInfo = get('/shareapi/index/sellerInfo')
export const sellerGoodsList = get('/shareapi/Index/sellerGoodsList')
export const sellerColumnGoodsList = get('/shareapi/Index/sellerColumnGoodsList')
/** Posters with the code of an address. */
export const shareHaiBao = get<{ qrcode_url: string }>('/shareapi/index/shareHaiBao')
export const myGroup = get('/shareapi/Seller/myGroup')
export const myIncome = get('/shareapi/Seller/myIncome')
export const incomeStatement = get('/shareapi/Seller/incomeStatement')

export const moneyIndex = get('/shareapi/Money/index')
export const canCashOut = send('/shareapi/Money/canCashOut', {
  method: 'GET',
  yes: ({ data }) => data === '可以提现',
})
export const doCashOut = send<{
  type: Numeric
  account?: string
  image?: string
  out_num: Numeric
  weixin_name?: string
}>('/shareapi/Money/doCashOut', { yes: ({ data }) => data === '提现申请成功！' })
export const cashOutList = get('/shareapi/Money/cashOutList')
