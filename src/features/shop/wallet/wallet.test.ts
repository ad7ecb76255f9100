import { expect, test, vi } from 'vitest'
import { getOrderList } from '@/api/payments'
import { okReply } from '@/api/reply'
import type { BillRecord } from '@/api/shopRecords'
import { clearStorage } from '@/kit/storage'
import { mount } from '../../../../test/mount'
import { latestWithdrawals } from './bills'
import { tokensOffered } from './tokensOffered'
import { useRecharge } from './useRecharge'
import { limitsText, readAmount, withdrawalOf } from './withdrawal'

vi.mock('@/api/payments', { spy: true })

const limits = { withdrawal_min_amount: '1', withdrawal_max_amount: 500, withdrawal_service_charge: '0.6' }
test.each([
  ['10.5', { fee: 0.06, actual: 10.44, problem: undefined }],
  ['0.99', { problem: '单次最低提现1元' }],
  ['500', { fee: 3, actual: 497, problem: undefined }],
  ['500.01', { problem: '单次最高提现500元' }],
  ['', { problem: '请输入提现金额' }],
])('a withdrawal of %s yuan', (typed, outcome) =>
  expect(withdrawalOf(typed, 1000, limits)).toMatchObject(outcome),
)

test.each([
  [limits, '单次提现最低限额：1，单次提现最高限额：500'],
  [{ withdrawal_min_amount: '1', withdrawal_max_amount: '0' }, '单次提现最低限额：1'],
  [{}, ''],
])('the limits %j read %s', (limits, text) => expect(limitsText(limits)).toBe(text))

test('a withdrawal of a moment ago is known after midnight, too, when another month has begun', async () => {
  const last = { unique: '7' } as BillRecord
  vi.mocked(getOrderList).mockImplementation(async ({ time }) => okReply(time === '2026-1' ? [last] : []))
  vi.setSystemTime('2026-02-01T00:03+08:00')
  expect(await latestWithdrawals()).toMatchObject({ data: ['7'] })
  vi.useRealTimers()
})

test('without limits and fee all that is there can be withdrawn, and no more', () => {
  expect(withdrawalOf('20', 20, {})).toEqual({ fee: 0, actual: 20, problem: undefined })
  expect(withdrawalOf('20.01', 20, {}).problem).toBe('超出可提现金额')
})

test.each([
  ['12.345', '12.34'],
  ['1.2.3', '1.2'],
  ['-5', '5'],
  ['.5', '0.5'],
])('of a typed %s the amount is %s', (typed, amount) => expect(readAmount(typed)).toBe(amount))

test.each([
  [{ token_recharge: '0', usable_range: 1 }, 'android', false],
  [{ usable_range: 0 }, 'ios', true],
  [{ usable_range: 0 }, 'android', false],
  [{ usable_range: '1' }, 'android', true],
  [{ usable_range: 2 }, 'ios', false],
] as const)('tokens are sold: %j on %s', (config, system, sold) =>
  expect(tokensOffered(config, system)).toBe(sold),
)

test('nobody reads that their tokens are gone because they are not logged in', async () => {
  clearStorage()
  let sale: ReturnType<typeof useRecharge> | undefined
  mount({
    setup() {
      sale = useRecharge()
      return () => undefined
    },
  })
  await expect.poll(() => sale?.offer.value).toBeTruthy()
  expect(sale?.balance.value).toBe('—')
})
