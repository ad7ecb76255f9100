import { sumOf } from '@/api/money'
import type { Numeric } from '@/api/records'
import { isOn } from '@/api/reply'
import type { CartLine } from '@/api/shopRecords'

/** The most pieces that can be ordered: what is there, and what one person may have. */
export function mostPieces({ trueStock, cart_limit }: CartLine) {
  const limit = Number(cart_limit) || Infinity
  return Math.min(Number(trueStock) || 0, limit)
}

/** How many pieces are ordered: fewer may be left than the member once put into the cart. */
export const piecesOf = (line: CartLine) => Math.min(Number(line.cart_num), mostPieces(line))

/** What one piece costs a member who pays less for it. */
export const memberPriceOf = ({ productInfo }: CartLine, isMember: boolean): Numeric | undefined =>
  isMember && isOn(productInfo.is_member_discount) ? productInfo.member_price : undefined

export const totalOf = (lines: CartLine[], isMember: boolean) =>
  sumOf(
    ...lines.flatMap(line =>
      Array.from(
        { length: piecesOf(line) },
        () => memberPriceOf(line, isMember)?.valueOf() || line.truePrice,
      ),
    ),
  )
