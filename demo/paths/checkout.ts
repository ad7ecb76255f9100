/*
 * Turns lines of the cart, or a prize, into an order in two steps. Confirming returns a key that
 * stands for the exact contents; creating looks the key up, compares it with the cart as it is by
 * then and works the price out anew with the same helpers. Cart and addresses belong to the
 * member's belongings, and lines leave the cart only once the order exists. A paid order can go on
 * to a refund, which is settled a little later.
 */
import { belongingsOf, type CartItem, isMember } from '../members/belongings'
import { type Call, loggedIn, ok, type Paths, refuseInShop } from '../call'
import { cartLine } from '../shop/cart'
import { confirm, confirmation, makeOrder, type Order, orderNamed, refund } from '../shop/cashier'
import { useCoupon } from '../shop/coupons'
import { pointsGoodsById } from '../shop/goods'
import { linesOf, sumOf } from '../shop/lines'
import { scoresOf } from '../shop/money'
import { dealRecord, settleDeal } from '../shop/offers'
import { pointsGoodsRecord } from '../seed/pointsGoods'
import { yuan } from '../sums'
import { soon } from '../time'
import { ids } from '../community/writing'

const own = (call: Call) => belongingsOf(call.site, loggedIn(call))

/**
 * Charged while the price of the goods is below freeFrom, and never to somebody with a membership.
 */
const postage = 8
const freeFrom = 59
/** The worth of a point in yuan. */
const worth = 0.01

/** The lines of the cart that are about to be ordered. */
function chosen(call: Call, given: unknown) {
  const wanted = ids(given)
  // Ids that aren't in the member's own cart drop out silently. The result follows the order of
  // the cart, not of the request, which keeps the text from contentsOf comparable between
  // confirming and creating.
  return own(call).cart.filter(({ id }) => wanted.includes(id))
}

/** The price of one piece for this member. */
function priceFor(call: Call, item: CartItem) {
  // Goods that can't be shown as a cart line cost 0 here; create refuses such lines before it asks
  // for a price.
  const { truePrice = 0, productInfo } = cartLine(call, item) ?? {}
  // An offer has a price of its own.
  const paysLess = !item.deal && isMember(own(call)) && Number(productInfo?.is_member_discount) === 1
  // An absent or empty member price falls back to the usual one.
  return Number((paysLess && productInfo?.member_price) || truePrice)
}

/** The price of these lines for this member, and how much a membership has taken off. */
function priced(call: Call, items: CartItem[]) {
  const full = items.reduce(
    (sum, item) => sum + Number(cartLine(call, item)?.truePrice ?? 0) * item.pieces,
    0,
  )
  const due = items.reduce((sum, item) => sum + priceFor(call, item) * item.pieces, 0)
  // Two pieces at 30 with a member price of 25 give a full price of 60, 50 due and 10 saved.
  // Without a membership, 58 due adds postage of 8 and 59 due adds none.
  return { due, saved: full - due, postage: due >= freeFrom || isMember(own(call)) ? 0 : postage }
}

/** At most a tenth of the price. */
const pointsFor = (call: Call, due: number) =>
  Math.min(scoresOf(call.site, loggedIn(call)).score1, Math.floor((due * 0.1) / worth / 10) * 10)

/** What a member confirms: the ids of these lines, and how many pieces of each, as "5x1,6x2". */
const contentsOf = (items: CartItem[]) => items.map(({ id, pieces }) => `${id}x${pieces}`).join()

function create(call: Call) {
  const confirmed = confirmation(call)
  // Takes "5x1,6x2" out of "cart 5x1,6x2". The confirmation of a prize doesn't match, leaves this
  // empty and is refused below.
  const [, what = ''] = /^cart (.*)$/.exec(confirmed?.what ?? '') ?? []
  if (!confirmed || !what) return refuseInShop('订单已失效，请重新下单')
  const known = orderNamed(call, confirmed.key, 'mall')
  const made = (id: string) => ({
    code: 200,
    msg: '订单创建成功',
    data: { result: { orderId: id, midkey: id } },
  })
  // A repeated request with the same key gets the order that it made before. This has to come
  // before the cart is read, because those lines have left it and the request would be refused.
  if (known) return made(known.id)

  // Strips the pieces, so "5x1,6x2" becomes "5,6".
  const items = chosen(call, what.replace(/x\d+/g, ''))
  if (!items.length) return refuseInShop('这些商品已经下单或移出了购物车')
  // Catches a line that was removed or whose number changed since confirming: "5x1,6x3" is no
  // longer "5x1,6x2".
  if (contentsOf(items) !== what) return refuseInShop('购物车有变化，请重新确认')
  const lines = items.flatMap(item => cartLine(call, item) ?? [])
  // cartLine gives nothing for some goods, and those items vanish from lines; a shorter list
  // therefore means that something can't be sold.
  if (lines.length < items.length) return refuseInShop('商品已下架，请重新选择')
  const short = lines.find(({ cart_num, trueStock }) => cart_num > trueStock)
  if (short) return refuseInShop(`${short.productInfo.store_name}库存不足`)
  const address = own(call).addresses.find(({ id }) => id === Number(call.fields.addressId))
  if (!address) return refuseInShop('请选择收货地址')

  const { due, postage } = priced(call, items)
  // Stands after the refusals, so that an order that fails leaves the coupon alone.
  const coupon = useCoupon(call, 'mall', call.fields.couponId, due)
  // A price of 57.50 allows 570 points, worth 5.70 yuan: a tenth is 575 points, cut to whole tens.
  // A member who owns fewer may spend what they own. Asking for more is cut to this limit.
  const points = Math.min(Number(call.fields.score_num) || 0, pointsFor(call, due))
  const full = due - points * worth + postage
  // With 50 due, 500 points, postage of 8 and a coupon of 10, full is 50 - 5 + 8 = 53 and the
  // price 43. A coupon of 60 would leave 0.01, and coupon_price then shows 52.99, what it really
  // took off.
  const price = Math.max(0.01, full - (coupon?.worth ?? 0))
  const [deal] = items.flatMap(({ deal }) => deal ?? [])
  // The sum is rounded to whole cents, since fractions in floating point leave remainders. Points
  // enter the price only if some are spent: spreading 0 adds no field.
  const order: Order = makeOrder(call, {
    kind: 'mall',
    key: confirmed.key,
    title: (lines[0]?.productInfo.store_name ?? '') + (lines.length > 1 ? '等' : ''),
    prices: [{ yuan: Math.round(price * 100) / 100, ...(points && { score1: points }) }],
    lines: linesOf(
      confirmed.key,
      items.map(item => ({ ...item, price: { yuan: priceFor(call, item) } })),
    ),
    address,
    coupon: coupon?.id,
    fromCart: items.filter(({ isNow }) => !isNow),
    more: {
      pay_postage: yuan(postage),
      coupon_price: yuan(full - price),
      score_num_pay: yuan(points * worth),
      deduction_price: yuan(points * worth),
      ...(deal && dealRecord(deal)),
    },
    // Refers to order, which has no value until makeOrder returns. With a deal, calling this any
    // earlier would throw.
    settle: () => deal && settleDeal(call.site, order, deal),
  })
  const belongings = own(call)
  // Compares the objects themselves, which works because items came out of this same cart.
  belongings.cart = belongings.cart.filter(item => !items.includes(item))
  return made(order.id)
}

function createForPoints(call: Call) {
  const confirmed = confirmation(call)
  const item = pointsGoodsById(call.site, Number(call.fields.productId))
  // The key is bound to one prize, so it can't be used to order another.
  if (!item || confirmed?.what !== `prize ${item.id}`) return refuseInShop('订单已失效，请重新兑换')
  if (!item.stock) return refuseInShop('库存不足')
  const address = own(call).addresses.find(({ id }) => id === Number(call.fields.addressId))
  // A prize with a code needs no address, and its order below gets none even if one was sent.
  if (!item.code && !address) return refuseInShop('请选择收货地址')
  const lines = linesOf(confirmed.key, [{ pointsGoods: item.id, pieces: 1 }])
  const price = sumOf(lines)
  const { id } = makeOrder(call, {
    kind: 'points',
    key: confirmed.key,
    title: item.name,
    prices: [price],
    lines,
    address: item.code ? undefined : address,
  })
  // Shows the yuan part of the price, or the tokens if there is no yuan part; a price in points
  // alone shows zero.
  return {
    code: 200,
    msg: '订单创建成功',
    data: { result: id, pay_price: yuan(price.yuan ?? price.tokens ?? 0) },
  }
}

/** The cart, and making an order from it or from a prize. */
export const checkout: Paths = {
  'ebapi/auth_api/change_cart_num': call => {
    const item = own(call).cart.find(({ id }) => id === Number(call.fields.cartId))
    const { trueStock = 0, cart_limit = 0 } = (item && cartLine(call, item)) || {}
    const pieces = Number(call.fields.cartNum)
    // Written as a negation so that NaN, from an unreadable number, is refused as well.
    if (!item || !(pieces > 0)) return refuseInShop('商品不存在')
    // A limit of 0 means that there is none.
    if (Number(cart_limit) && pieces > Number(cart_limit)) return refuseInShop(`每人限购${cart_limit}件`)
    if (pieces > Number(trueStock)) return refuseInShop('商品库存不足')
    item.pieces = pieces
    return ok('')
  },
  'ebapi/auth_api/remove_cart': call => {
    const belongings = own(call)
    const gone = ids(call.fields.ids)
    belongings.cart = belongings.cart.filter(({ id }) => !gone.includes(id))
    return ok('')
  },
  'ebapi/auth_api/confirm_order': call => {
    const items = chosen(call, call.fields.cartId)
    if (!items.length) return refuseInShop('购物车中没有这些商品')
    const { due, saved, postage } = priced(call, items)
    // totalPrice already has the membership's saving taken off, but doesn't include postage.
    return ok({
      orderKey: confirm(call, `cart ${contentsOf(items)}`),
      cartInfo: items.flatMap(item => cartLine(call, item) ?? []),
      priceGroup: { totalPrice: yuan(due), vipPrice: yuan(saved), storePostage: yuan(postage) },
    })
  },
  'ebapi/public_api/get_user_score': call => {
    // Reckoned from the price of the goods without postage, as in create, so the offer here
    // matches what an order accepts.
    const points = pointsFor(call, priced(call, chosen(call, call.fields.cart_id)).due)
    return ok({
      cash: yuan(points * worth),
      score: points,
      score_on: points ? 1 : 0,
      score_buy_name: '积分抵扣',
    })
  },
  'ebapi/auth_api/create_order_new': create,
  /** The goods of an order go into the cart again. */
  'ebapi/auth_api/order_details': call => {
    const order = orderNamed(call, call.fields.uni, 'mall')
    const { cart } = own(call)
    // Each line is tried as a cart item first and enters the cart only if the stock covers all its
    // pieces. Goods that are gone give NaN, which fails the comparison. The answer lists the new
    // ids, so an order may come back in part.
    const lines = (order?.lines ?? []).flatMap(({ goods, values, pieces }) => {
      const id = call.site.newId()
      const item = { id, goods, values, pieces }
      return Number(cartLine(call, item)?.trueStock) >= pieces ? (cart.push(item), [id]) : []
    })
    return lines.length ? ok(lines.join()) : refuseInShop('商品已售罄')
  },
  'ebapi/public_api/get_refund_reason': () =>
    ok(['不想要了', '拍错了，重新下单', '商品有瑕疵', '发货太慢', '与描述不符', '其他']),
  'ebapi/auth_api/apply_order_refund': call => {
    const order = orderNamed(call, call.fields.uni, 'mall', 'school')
    if (order?.state !== 'paid') return refuseInShop('该订单不支持退款')
    // The state changes at once, so a second request fails the check above while the refund is
    // still on its way.
    Object.assign(order, { state: 'refunding', refund: { time: Date.now(), reason: call.fields.text } })
    soon(() => refund(call.site, order))
    return ok('')
  },

  'shopapi/auth_api/confirm_order': call => {
    const item = pointsGoodsById(call.site, Number(call.fields.productId))
    loggedIn(call)
    if (!item) return refuseInShop('商品不存在')
    // The word prize keeps this confirmation apart from those of the cart.
    return ok({ productInfo: pointsGoodsRecord(item), orderKey: confirm(call, `prize ${item.id}`) })
  },
  'shopapi/auth_api/create_order_new': createForPoints,
}
