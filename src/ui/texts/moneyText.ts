import { amountOf } from '@/api/money'
import type { Numeric } from '@/api/records'
import { useInit } from '@/store/init'

const tokenName = () => useInit().config.token_name || '代币'

/** A sum in words: "￥12.50", or "365 兰币" in the site's own tokens. Nothing for one that is missing. */
export function moneyText(amount?: Numeric, inTokens = false) {
  if (amount === undefined) return ''
  return inTokens ? `${amountOf(amount)} ${tokenName()}` : `￥${amountOf(amount).toFixed(2)}`
}

/** A sum as the site has written it, with the unit right behind it: "20元", "365兰币". */
export const sumWithUnit = (amount: Numeric, inTokens = false) => `${amount}${inTokens ? tokenName() : '元'}`

/** A sum as receipts say it, without its unit: "12.50", and 0 in place of "0.00". */
export const receiptSum = (amount?: Numeric) => amountOf(amount) && amountOf(amount).toFixed(2)
