/*
 * Answers the mall's requests from the goods of the call's site and the belongings of the
 * logged-in member. A product list goes from the call's fields through `found`, which filters and
 * sorts, then through paging and `goodsRecord`. Buying goes through `take`, which returns a cart
 * line on success and a plain string on refusal, and `order` turns either into a response. Cart
 * lines for immediate purchase share the cart with ordinary ones and differ by `isNow`, so code
 * that reads the cart has to tell them apart.
 */
import { belongingsOf, type CartItem } from '../members/belongings'
import { type Call, type Paths, loggedIn, ok, pageOf, refuseInShop } from '../call'
import { attributesOf, choiceNamed, goodsById, goodsOf, look, productRecord, skusOf } from '../shop/goods'
import { dealOf } from '../shop/offers'
import { icon, photo, publicFile } from '../pictures'
import { reviewSummary } from '../shop/reviews'
import { categories, type Category, type Goods, goodsKinds, goodsRecord } from '../seed/goods'
import { listedPrice } from '../sums'
import { shelve } from './school'

/** The ids of a category and of all inside it. */
const inside = ({ id, inside: parts = [] }: Category): number[] => [id, ...parts.flatMap(inside)]
/**
 * Flattens the tree with each parent before its children, so a search by id can also reach
 * categories at the lower levels.
 */
const everywhere = (list: Category[]): Category[] =>
  list.flatMap(category => [category, ...everywhere(category.inside ?? [])])

/**
 * Calls itself for the inner categories, so the result has the same tree shape as the input.
 * `child` stays undefined for a category without inner ones. The count takes in the goods of the
 * whole subtree: with 2 goods directly in a category and 3 in an inner one, the outer record says
 * 5 and the inner one 3.
 */
function categoryRecord(call: Call, category: Category): object {
  const [subject, number] = category.photo
  return {
    id: category.id,
    cate_name: category.name,
    // Some categories have no picture, and some a path without the site's address.
    pic: category.id % 10 === 2 ? '' : photo(subject, 200, 200, number).replace('site://', '/'),
    child: category.inside?.map(part => categoryRecord(call, part)),
    product_count: goodsOf(call.site).filter(item => inside(category).includes(item.category)).length,
  }
}

/**
 * Each condition applies only if its field selects something. A missing `cid` or `sid` becomes
 * NaN, which equals no id, so that filter falls away, and an empty keyword is part of any name.
 */
function found(call: Call): Goods[] {
  const { cid, sid, keyword = '', recommend_sell, salesOrder, priceOrder, news } = call.fields
  const kind = goodsKinds.find(({ id }) => id === Number(cid))
  const category = everywhere(categories).find(({ id }) => id === Number(sid))
  // `filter` makes a new array, so the sorting below, which works in place, can't reorder the
  // site's own goods.
  const sold = goodsOf(call.site).filter(
    item =>
      !item.isGone &&
      (!kind || kind.goods.includes(item.id)) &&
      (!category || inside(category).includes(item.category)) &&
      (!Number(recommend_sell) || item.commission) &&
      item.name.includes(String(keyword).trim()),
  )
  // Only one order applies: sales come before price, and price before newness.
  if (salesOrder) return sold.sort((one, other) => other.sold - one.sold)
  if (priceOrder) {
    // Any value but 'asc' sorts from dear to cheap. For prices 30 and 50 and a turn of -1, the
    // comparison gives (30 - 50) * -1 = 20, which puts 50 first.
    const turn = priceOrder === 'asc' ? 1 : -1
    return sold.sort((one, other) => (listedPrice(one) - listedPrice(other)) * turn)
  }
  return Number(news) ? sold.sort((one, other) => other.id - one.id) : sold
}

const isLeft = ({ stock }: { stock: number }) => stock > 0

/** Puts goods into the cart, or says why they can't be bought. */
function take(call: Call, isNow?: true): CartItem | string {
  // The checks run before the cart is touched, so a refusal leaves it as it was.
  const { productId, cartNum, uniqueId, pinkId } = call.fields
  const item = goodsById(call.site, productId)
  if (!item || item.isGone) return '商品已下架'
  // Members who join a group aren't asked to choose, so they get the first that is left.
  const anyChoice = () => item.choices.find(isLeft) ?? item.choices[0]
  // A choice named in the call wins. Without one, only a call with a non-zero `pinkId` gets a
  // fallback; others are asked to choose if the item has choices.
  const choice = choiceNamed(item, uniqueId) ?? (Number(pinkId) ? anyChoice() : undefined)
  if (item.choices.length && !choice) return '请选择商品规格'
  const pieces = Number(cartNum)
  const { stock } = choice ?? item
  // Written as a negation so that NaN, from a missing or unreadable number, is refused too.
  if (!(pieces > 0)) return '购买数量有误'
  const { cart } = belongingsOf(call.site, loggedIn(call))
  // An immediate purchase never merges with a line that is already there. Otherwise the line must
  // have the same goods and the same choice; for goods without choices both `values` are undefined
  // and so match.
  const line = isNow
    ? undefined
    : cart.find(line => !line.isNow && line.goods === item.id && line.values === choice?.values)
  // The limit and the stock are held against the total, not just the new pieces. With 2 in the
  // cart, 3 more and a limit of 4, the total of 5 is refused.
  const all = pieces + (line?.pieces ?? 0)
  if (item.limit && all > item.limit) return `每人限购${item.limit}件`
  // Only an immediate purchase asks for a deal. A string from `dealOf` is the reason for a refusal
  // and goes straight back to the caller.
  const deal = isNow && dealOf(call, item)
  if (typeof deal === 'string') return deal
  const forGroup = !!(deal && deal.deal.offer)
  if (!forGroup && all > stock) return '商品库存不足'
  // Changes the line in place, so its id stays and the caller gets the same `cartId` as before.
  if (line) return Object.assign(line, { pieces: all })
  const added: CartItem = {
    id: call.site.newId(),
    goods: item.id,
    values: choice?.values,
    pieces,
    isNow,
    forGroup,
  }
  if (deal) Object.assign(added, { deal: deal.deal, price: { yuan: deal.price } })
  cart.push(added)
  return added
}

function order(call: Call, isNow?: true) {
  const line = take(call, isNow)
  return typeof line === 'string' ? refuseInShop(line) : ok({ cartId: line.id })
}

/**
 * Goods that are gone can still be collected or dropped from the collection, as only an unknown id
 * is refused.
 */
function collect(call: Call, on: boolean) {
  const { collectedGoods } = belongingsOf(call.site, loggedIn(call))
  const item = goodsById(call.site, call.fields.productId)
  if (!item) return refuseInShop('商品不存在')
  if (on) collectedGoods.add(item.id)
  else collectedGoods.delete(item.id)
  return ok('')
}

/** Finding the mall's goods, looking at them and putting them into the cart. */
export const mall: Paths = {
  'ebapi/public_api/get_store_set': () => ok(goodsKinds.map(({ id, title, type }) => ({ id, title, type }))),
  'ebapi/store_api/get_product_list': call => ok(pageOf(found(call), call.fields).map(goodsRecord)),
  'ebapi/store_api/get_product_category': call =>
    ok(categories.map(category => categoryRecord(call, category))),
  'ebapi/store_api/get_routine_hot_search': () =>
    ok(['咖啡壶', '登山', '猫', '会员限定', '礼盒'].map(title => ({ title }))),

  'ebapi/public_api/get_index_groom_list': call => {
    // Exactly 300 sold isn't enough to be listed.
    const liked = goodsOf(call.site).filter(({ isGone, sold }) => !isGone && sold > 300)
    return ok({ list: liked.map(goodsRecord) })
  },

  'ebapi/store_api/details': call => {
    const item = goodsById(call.site, call.fields.id)
    if (!item || item.isGone) return refuseInShop('商品已下架或不存在')
    // Comes after the refusal, so goods that can't be shown aren't passed to `look`.
    look(call, item)
    return ok({
      storeInfo: productRecord(call, item),
      productAttr: attributesOf(item),
      productValue: item.choices.length ? skusOf(item) : [],
      ...reviewSummary(call, item),
    })
  },
  'ebapi/store_api/collect_product': call => collect(call, true),
  'ebapi/store_api/uncollect_product': call => collect(call, false),

  'ebapi/auth_api/set_cart': call => (call.fields.type === 'is_zg' ? shelve(call) : order(call)),
  'ebapi/auth_api/now_buy': call => order(call, true),
  'ebapi/auth_api/get_cart_num': call => {
    // Counts lines, not pieces: one line with 5 pieces adds 1. Lines for immediate purchase and
    // lines without goods are left out.
    const { cart } = belongingsOf(call.site, loggedIn(call))
    return ok(cart.filter(({ goods, isNow }) => goods && !isNow).length)
  },

  'commonapi/index/get_site_service': ({ site }) =>
    ok({
      service_code: publicFile('code/lanting-kefu.svg'),
      shop_phone: site.configuration.shop_phone,
      site_service_nickname: '小澜',
      site_service_identity: '商城客服',
      site_service_introduce: '工作日 9:00 到 18:00 在线，看到留言就回。',
      site_service_avatar: publicFile('avatar/小澜.jpg'),
    }),

  /** 3: the mall, 5: the school. */
  'vyapi/common/nav': ({ fields }) => ok(Number(fields.type) === 5 ? ofSchool : ofMall),
}

/**
 * Ids follow the position in the list, starting at 1, so moving an entry changes its id.
 */
const entries = (list: [name: string, icon: string, url: string][]) =>
  list.map(([name, picture, url], index) => ({
    id: index + 1,
    name,
    icon: icon(`${picture}.png`),
    type: 1,
    link_url: { url },
  }))

const ofMall = entries([
  ['拼团', 'nav-circle', '/packageB/group/list'],
  ['秒杀', 'nav-sale', '/packageB/seckill/list'],
  ['领券', 'nav-coupon', '/packageB/coupon-page/coupon'],
  ['积分商城', 'nav-points', '/packageC/points/index'],
  ['精品推荐', 'nav-best', '/packageB/bastList/bastList'],
  ['会员专享', 'nav-help', '/packageB/member/vip-more'],
])
const ofSchool = entries([
  ['全部专栏', 'nav-books', '/packageC/columns/columns'],
  ['已购', 'nav-school', '/packageC/bookShelf/myBuy'],
  ['收藏', 'nav-best', '/packageC/bookShelf/myCollect'],
  ['优惠券', 'nav-coupon', '/packageC/coupon-page/coupon'],
])
