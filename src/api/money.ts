import type { Numeric } from './records'

/** Reads a sum as the back end writes it: 12.5, "12.50", "1,200.00". What is no sum counts as 0. */
export const amountOf = (text?: Numeric) => Number.parseFloat(String(text ?? '').replaceAll(',', '')) || 0

/** Adds up in whole cents: 0.1 and 0.2 are 0.3. A discount is given as a negative number. */
export const sumOf = (...amounts: (Numeric | undefined)[]) =>
  amounts.reduce<number>((cents, amount) => cents + Math.round(amountOf(amount) * 100), 0) / 100

/** A bare number is never a price: yuan and tokens would be added up. */
export interface Money {
  amount: number
  /** "￥", or the site's name for its tokens or points. */
  unit: string
}

export const inYuan = (amount?: Numeric): Money => ({ amount: amountOf(amount), unit: '￥' })

/** "￥12.50", "365 兰币". */
export const moneyText = ({ amount, unit }: Money) =>
  unit === '￥' ? unit + amount.toFixed(2) : `${amount} ${unit}`
