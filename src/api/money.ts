import type { Numeric } from './records'

/** Reads a sum as the back end writes it: 12.5, "12.50", "1,200.00". What is no sum counts as 0. */
export const amountOf = (text?: Numeric) => Number.parseFloat(String(text ?? '').replaceAll(',', '')) || 0

/** Adds up in whole cents: 0.1 and 0.2 are 0.3. A discount is given as a negative number. */
export const sumOf = (...amounts: (Numeric | undefined)[]) =>
  amounts.reduce<number>((cents, amount) => cents + Math.round(amountOf(amount) * 100), 0) / 100

interface Priced {
  cash_type?: Numeric
}
/** Whether a course or an order is priced in the site's tokens: 1, or nothing, stands for yuan. */
export const isInTokens = ({ cash_type }: Priced = {}) => Number(cash_type ?? 1) !== 1
/** The money of a price plan is in tokens only where it says 2. */
export const isPlanInTokens = ({ cash_type }: Priced = {}) => Number(cash_type) === 2
