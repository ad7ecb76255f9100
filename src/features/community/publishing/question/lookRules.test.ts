/*
 * Takes a stored fee through `lookForm`, `lookProblem` and `lookFields`. A fee that can still be
 * charged must come out as it went in, while one that no longer can must leave the answer open
 * with no kind chosen, so that the asker is stopped until they pick again.
 */
import { expect, test } from 'vitest'
import type { LookPayment } from '@/api/questions'
import { lookFields, lookForm, lookKinds, lookProblem } from './lookRules'

const open: LookPayment = {
  openScore: 1,
  openMoney: 1,
  scoreType: [
    { id: 1, name: '积分' },
    { id: 2, name: '贡献' },
  ],
  selfWalletOpen: 1,
  acceptWalletOpen: 1,
}
const site = { questionConfig: { award_type: { open_money: 1 } }, token_name: '代币' } as const
const formOf = (look_score_type: number, look_score: number, more: LookPayment = {}) => {
  const payment = { ...open, ...more }
  return lookForm({ look_score_type, look_score }, payment, lookKinds(payment, site))
}

test.each([
  ['50 points of the second kind', formOf(2, 50), [1, 50, 2]],
  ['tokens with decimals', formOf(10000, 3.5), [1, 3.5, 10000]],
  ['nothing', formOf(20000, 0), [1, '', 20000]],
  ['a closed answer', formOf(0, 0), [0, '', '']],
])('a fee of %s stays as it was', (_, form, sent) => {
  expect(lookProblem(form)).toBeUndefined()
  // `Object.values` relies on the order in which `lookFields` writes its keys: `isOpen`,
  // `lookScore`, `lookScoreType`. A score of 0 turns into a missing amount in the form and goes
  // out as ''.
  expect(Object.values(lookFields(form))).toEqual(sent)
})

test.each([
  ['tokens, and a wallet is closed', formOf(10000, 3, { acceptWalletOpen: 0 })],
  ['tokens, which the site no longer takes', formOf(10000, 3, { openMoney: 0 })],
  ['points, which the site no longer takes', formOf(1, 3, { openScore: 0 })],
  ['points of a kind that is gone', formOf(7, 3)],
])('an answer that costs %s is not given away', (_, form) => {
  expect(form).toMatchObject({ isOpen: true, kind: undefined })
  expect(lookProblem(form)).toBe('请选择围观费用')
})
