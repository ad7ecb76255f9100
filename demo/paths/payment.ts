/*
 * Pays orders and reports on the wallet. Both pay and the handlers made by payInShop translate
 * paytype through methods, then either return a bill for a payment app or settle at once through
 * payOrder. pay takes orders of any kind and passes a password on, while payInShop is bound to the
 * kinds it is given and takes no password. For bills, demo/paid hands the news of a payment to the
 * cashier, and queryOrder reads the order's paid field.
 */
import { type Call, type Paths, loggedIn, ok, refuse, refuseAsOk, refuseInShop } from '../call'
import {
  billFor,
  closeOrder,
  hearOfPayment,
  type Order,
  type OrderKind,
  orderNamed,
  orders,
  payOrder,
} from '../shop/cashier'
import { decipher } from '../cipher'
import { balanceOf, hasWallet } from '../shop/money'
import { type Method, yuan } from '../sums'

/**
 * Two names lead to the same method here, score and integral. A paytype that isn't listed gives
 * undefined, which the callers refuse.
 */
const methods: Record<string, Method | 'zero'> = {
  yue: 'yue',
  virtual: 'virtual',
  integral: 'integral',
  score: 'integral',
  weixin_app: 'weixin_app',
  alipay: 'alipay',
  apple_iap: 'apple_iap',
  zero: 'zero',
}

const noOrder = '订单不存在'

function pay(call: Call) {
  const { order_id, paytype, password } = call.fields
  const order = orderNamed(call, order_id)
  const way = methods[String(paytype)]
  if (!order || !way) return refuse(order ? '支付方式有误' : noOrder)
  // Payment apps leave before payOrder: the order stays unpaid for now and the app gets a bill to
  // pay.
  if (way === 'weixin_app' || way === 'alipay') return bill(call, order, way)
  const problem = payOrder(call.site, order, way, decipher(password))
  // A problem is reported in one of three forms, depending on the method and the text. Points
  // answer with code 200 and "fail", a wrong password goes through refuseAsOk, and the rest are
  // plain refusals. The comparison below relies on the exact wording of the cashier's message.
  if (problem && way === 'integral') return { code: 200, msg: 'fail', data: { info: problem } }
  if (problem === '支付密码错误') return refuseAsOk(problem)
  return problem ? refuse(problem) : ok({ info: '支付成功', status: 1 })
}

/** A bill for a payment app. WeChat takes a record, Alipay a text. */
function bill({ site }: Call, order: Order, app: 'weixin_app' | 'alipay') {
  // billFor returns a text when it can't make a bill, and that text is the reason shown to the
  // member.
  const bill = billFor(site, order, app)
  if (typeof bill === 'string') return refuse(bill)
  // Each field becomes name=value, so { a: 1, b: 2 } is sent to Alipay as "a=1&b=2".
  const order_info = Object.entries(bill).map(pair => pair.join('='))
  return ok({ data: app === 'alipay' ? { order_info: order_info.join('&') } : { appConfig: bill } })
}

/** The shops' own call to pay an order. */
const payInShop =
  (...kinds: OrderKind[]) =>
  (call: Call) => {
    const order = orderNamed(call, call.fields.uni, ...kinds)
    const way = methods[String(call.fields.paytype)]
    if (!order || !way) return refuseInShop(noOrder)
    if (way === 'weixin_app') {
      const appConfig = billFor(call.site, order, way)
      return typeof appConfig === 'string' ? refuseInShop(appConfig) : ok({ result: { appConfig } })
    }
    // Points and free orders are paid right here. The other methods left at this point get a
    // message that sends the member to the payment page, where pay can take the password.
    const problem =
      way === 'integral' || way === 'zero' ? payOrder(call.site, order, way) : '请在支付页面输入支付密码'
    return problem ? refuseInShop(problem) : ok('', { msg: '支付成功' })
  }

/** Paying for orders of all kinds, and the wallet from which they are paid. */
export const payment: Paths = {
  'payapi/index/get_my_wallet': call => {
    const { site } = call
    const member = loggedIn(call)
    const { phone } = site.accounts.find(({ uid }) => uid === member.uid) ?? {}
    // The phone is checked before the wallet, and each refusal has its own error_code so that the
    // two cases can be told apart.
    if (!phone) return refuse('请先绑定手机号码', { error_code: 'no_phone' })
    if (!hasWallet(site, member)) return refuse('请先设置支付密码', { error_code: 'no_password' })
    // The sums stay numbers until they have been added up, and yuan formats them afterwards.
    const [money, frozen] = [balanceOf(site, member, 'yuan'), balanceOf(site, member, 'frozen')]
    const tokens = balanceOf(site, member, 'tokens')
    return ok({
      enable_money: yuan(money),
      disable_money: yuan(frozen),
      all_money: yuan(money + frozen),
      token_ios: tokens,
      token_other: tokens,
      status: 1,
    })
  },
  'payapi/index/pay_order': pay,
  'payapi/index/queryOrder': call => {
    const order = orderNamed(call, call.fields.order_id)
    return order ? ok({ trade_state: order.paid ? 'SUCCESS' : 'NOTPAY' }) : refuse(noOrder)
  },
  'payapi/index/cancelPay': call => {
    const order = orderNamed(call, call.fields.orderId)
    if (!order || order.paid) return refuse(order ? '订单已支付，不能取消' : noOrder)
    closeOrder(call.site, order)
    return ok({ info: '订单已取消' })
  },
  'demo/paid': ({ site, fields }) => {
    // The order and bill numbers arrive joined by a dash: "123-2" means bill 2 of order 123.
    const [number, bill] = String(fields.order_id).split('-')
    const order = orders(site).find(({ id }) => id === number)
    const problem = order ? hearOfPayment(site, order, Number(bill)) : noOrder
    return problem ? refuse(problem) : ok('')
  },

  // The mall also takes what the school sells.
  'ebapi/auth_api/pay_order_new': payInShop('mall', 'school'),
  'columnapi/auth_api/pay_order_new': payInShop('school'),
  'shopapi/auth_api/pay_order_new': payInShop('points'),
}
