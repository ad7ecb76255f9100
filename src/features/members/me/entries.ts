/*
 * Builds the links on the member's tab: two fixed lists for shop and school, and a list of tools
 * that depends on the site's settings and on whether the member is an administrator. An entry is
 * plain data, with an address, a mark for members and the name of a count; opening it and looking
 * up the number are left to whoever uses the list.
 */
import { promotionCentre } from '@/features/shop/promotion'
import type { OrderCounts } from '@/api/mall'
import type { InitConfig } from '@/api/initConfig'
import { isOn } from '@/api/reply'
import { toAddress } from '@/kit/address'
import type { Address } from '@/kit/route'
import type { GridEntry } from '@/ui/lists/EntryGrid.vue'

/** A link from the tab to another page. */
export interface MeEntry extends GridEntry {
  address: Address
  /** Whether guests have to log in first. */
  forMembers?: boolean
  /** The number on the icon: how many orders wait there. */
  counts?: keyof OrderCounts
}

/**
 * The tab travels in the address: 待付款 opens the list with tab=1. Tab 0 is the whole list, which
 * guests may open, so only higher tabs ask for a login.
 */
const orders = (name: string, icon: string, tab: number, counts?: keyof OrderCounts): MeEntry => ({
  name,
  icon,
  address: toAddress('/packageB/order/order', { tab }),
  counts,
  forMembers: tab > 0,
})

/**
 * The extras are spread last and would win over the three fixed values.
 */
const entry = (name: string, icon: string, address: Address, more?: Partial<MeEntry>): MeEntry => ({
  name,
  icon,
  address,
  ...more,
})

/**
 * The whole list stands last though its tab is 0. The entry for refunds has a page of its own and
 * so isn't made by orders, but it still shows a count.
 */
export const shopEntries = [
  orders('待付款', 'fluent--wallet-credit-card-24-regular', 1, 'non_payment'),
  orders('待发货', 'fluent--archive-24-regular', 2, 'need_send_order'),
  orders('待收货', 'fluent--vehicle-car-profile-24-regular', 3, 'wait_order'),
  orders('待评价', 'fluent--chat-24-regular', 4, 'need_evaluate_order'),
  entry('退款/售后', 'fluent--task-list-square-24-regular', '/packageB/order/returnList', {
    counts: 'refund_order',
  }),
  entry('商品收藏', 'fluent--star-24-regular', '/packageB/favorite/favorite'),
  entry('优惠券', 'fluent--ticket-diagonal-24-regular', '/packageB/coupon-page/mycoupon'),
  entry('购物车', 'fluent--cart-24-regular', '/packageB/cart/cart'),
  entry('我的足迹', 'fluent--clock-24-regular', '/packageB/history/history?tab=1'),
  orders('全部订单', 'fluent--apps-list-detail-24-regular', 0),
]

/**
 * Two names here, 优惠券 and 全部订单, also stand in the shop's list with other addresses, so a name
 * alone doesn't identify an entry.
 */
export const schoolEntries = [
  entry('我的已购', 'fluent--class-24-regular', '/packageC/bookShelf/myBuy'),
  entry('我的收藏', 'fluent--book-star-24-regular', '/packageC/bookShelf/myCollect', { forMembers: true }),
  entry('优惠券', 'fluent--ticket-diagonal-24-regular', '/packageC/coupon-page/mycoupon', {
    forMembers: true,
  }),
  entry('全部订单', 'fluent--apps-list-detail-24-regular', '/packageC/columnsOrder/order'),
]

/**
 * Matched by name with the table below. A tool renamed there but not here would begin to ask
 * guests for a login.
 */
const toolsForGuests = ['我的钱包', '积分商城', '设置']

/** The links that the site offers to this member or guest. */
export function toolEntries(
  site: Partial<InitConfig>,
  /** The site's word for a forum. */
  forum: string,
  isAdmin: boolean,
): MeEntry[] {
  // Only a value that reads as zero is off: 0 and "0" are, while a missing setting becomes NaN and
  // leaves the entry visible. Entries tested with isOn are the other way round and need a setting
  // that is on.
  const isOff = (flag: unknown) => Number(flag) === 0
  // A row without a fourth value is always shown. The invitation needs both conditions: with
  // invite_open 1 and invite_code "0" it is hidden. For the two activity rows only the number 0
  // hides, so "0" and a missing setting show them.
  const tools: [name: string, icon: string, address: Address, shown?: boolean][] = [
    ['我的钱包', 'fluent--wallet-24-regular', '/packageB/wallet/wallet', isOn(site.wallet_open)],
    ['地址管理', 'fluent--location-24-regular', '/packageB/address/address'],
    // Sites that send these two as a text have always shown them.
    [
      '我的活动',
      'fluent--leaf-two-24-regular',
      '/packageC/activity/my_activity',
      site.event?.valueOf() !== 0,
    ],
    [
      '活动核销',
      'fluent--scan-dash-24-regular',
      '/packageC/activity/verification_activity',
      site.is_check?.valueOf() !== 0,
    ],
    ['卡号兑换', 'fluent--gift-card-24-regular', '/packageB/rcard/exchange', isOn(site.com_secret_open)],
    ['积分', 'fluent--book-coins-24-regular', '/user/sign-in/sign-in'],
    [
      '邀请好友',
      'fluent--people-24-regular',
      '/packageB/promotion-center/reward-friend',
      !isOff(site.invite_open) && site.invite_code !== '0',
    ],
    ['推广中心', 'fluent--people-community-24-regular', promotionCentre],
    ['积分商城', 'fluent--gift-24-regular', '/packageC/points/index', !isOff(site.shop)],
    ['认证中心', 'fluent--scan-person-24-regular', '/packageC/renzheng/index', isOn(site.is_certification)],
    ['消息订阅', 'fluent--alert-24-regular', '/user/webhook/list', !isOff(site.webhook_power)],
    [`${forum}管理`, 'fluent--clipboard-pulse-24-regular', '/user/admin/mine', isAdmin],
    ['联系客服', 'fluent--call-24-regular', '/packageA/set/contact'],
    ['设置', 'fluent--settings-24-regular', '/packageA/set/set'],
  ]
  // The default applies to undefined alone, so false still hides a row. An empty array adds
  // nothing to the result, and the other rows keep the order of the table.
  return tools.flatMap(([name, icon, address, shown = true]) =>
    shown ? { name, icon, address, forMembers: !toolsForGuests.includes(name) } : [],
  )
}
