/*
 * Compares the names of the offered tools for sites that differ from a full one in a single
 * setting, and so shows which switch hides which entry.
 */
import { expect, test } from 'vitest'
import { toolEntries } from './entries'

/**
 * Numbers and texts are mixed on purpose of the test: both forms have to count as on.
 */
const everything = {
  wallet_open: '1',
  event: 1,
  is_check: 1,
  com_secret_open: '1',
  invite_open: 1,
  invite_code: '11',
  shop: 1,
  is_certification: '1',
  webhook_power: 1,
} as const
/**
 * What a test gives overrides the full site, even with undefined, which stands for a setting that
 * isn't sent.
 */
const names = (site: object, forum = '', isAdmin = false) =>
  toolEntries({ ...everything, ...site }, forum, isAdmin).map(({ name }) => name)

test('an administrator of a site that offers everything', () => {
  expect(names({}, '圈子', true).join(' ')).toBe(
    '我的钱包 地址管理 我的活动 活动核销 卡号兑换 积分 邀请好友 推广中心 积分商城 认证中心 消息订阅 圈子管理 联系客服 设置',
  )
})

test.each([
  [{ wallet_open: 0 }, '我的钱包'],
  [{ event: 0 }, '我的活动'],
  [{ is_check: 0 }, '活动核销'],
  [{ com_secret_open: undefined }, '卡号兑换'],
  [{ invite_open: '0' }, '邀请好友'],
  [{ invite_code: '0' }, '邀请好友'],
  [{ shop: '0' }, '积分商城'],
  [{ is_certification: '0' }, '认证中心'],
  [{ webhook_power: '0' }, '消息订阅'],
])('%o takes away %s alone', (site, hidden) => {
  // Lists what the full site has and this one lacks. A switch that hid a second entry would make
  // the list longer and fail.
  expect(names({}).filter(name => !names(site).includes(name))).toEqual([hidden])
})

test('a text never hides the activities', () => {
  expect(names({ event: '0', is_check: '0' })).toEqual(names({}))
})
