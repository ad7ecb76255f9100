import { amountOf } from '@/api/money'
import type { Numeric } from '@/api/records'
import { useInit } from '@/store/init'

/** A sum in words: "￥12.50", or "365 兰币" in the site's own tokens. Nothing for one that is missing. */
export function moneyText(amount?: Numeric, inTokens = false) {
  if (amount === undefined) return ''
  const sum = amountOf(amount)
  return inTokens ? `${sum} ${useInit().config.token_name || '代币'}` : `￥${sum && sum.toFixed(2)}`
}
