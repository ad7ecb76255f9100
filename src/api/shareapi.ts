import { get, post } from './call'
import type { Numeric } from './records'

// Members who sell for the site

export const howToSeller = get('/shareapi/index/howToSeller')
export const applySell = get('/shareapi/index/applySell')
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
export const canCashOut = get('/shareapi/Money/canCashOut')
export const doCashOut = post<{
  type: Numeric
  account?: string
  image?: string
  out_num: Numeric
  weixin_name?: string
}>('/shareapi/Money/doCashOut')
export const cashOutList = get('/shareapi/Money/cashOutList')
