/*
 * Checks which kinds a bounty can be paid in, how much of each the asker can promise, and what
 * they are told when a promise changes. Amounts come as numbers or strings and must be compared as
 * numbers.
 */
import { expect, test } from 'vitest'
import { changeOf, inTokens, mostBounty, rewardKinds } from './rewardRules'

const has = {
  openScore: 1,
  openMoney: 1,
  scoreType: [
    { id: 1, name: '积分', flag: 'a' },
    { id: 2, name: '贡献', flag: 'b' },
  ],
  scoreInfo: { a: 50, b: '7' },
  wallet: { token_ios: 3, token_other: '5.5' },
} as const
/**
 * 'android' selects `token_other`, hence a balance of 5.5 and not 3. The list is copied because
 * `as const` makes it read-only.
 */
const kinds = (more = {}) =>
  rewardKinds({ ...has, ...more, scoreType: [...has.scoreType] }, '代币', 'android')

test('a bounty can be what the site takes and the asker has', () => {
  expect(kinds().map(({ name, balance }) => [name, balance])).toEqual([
    ['积分', 50],
    ['贡献', 7],
    ['代币', 5.5],
  ])
  expect(kinds({ openScore: 0 }).map(({ id }) => id)).toEqual([inTokens])
  expect(kinds({ openMoney: 0 }).map(({ id }) => id)).toEqual([1, 2])
})

const promised = { id: '1', name: '积分', score: 100 }

test.each([
  ['less', 1, 80, '，发布后将退还您积分：20'],
  ['more', 1, 120, '，本次调整需补足积分：20'],
  ['the same', 1, 100, ''],
  ['nothing yet', 1, undefined, ''],
  ['something else', inTokens, 3, '，发布后将退还您积分：100'],
])('who promised 100 points and now promises %s is told', (_, id, amount, words) => {
  expect(changeOf(promised, { id, name: '', balance: 0 }, amount)).toBe(words)
})

test('tokens are counted with their decimals; what was promised can be promised again', () => {
  const tokens = { id: inTokens, name: '代币', balance: 5.5 }
  const before = { id: inTokens, name: '代币', score: '5.5' }
  // In floating point 5.5 - 5.2 gives 0.2999…, and 0.7 + 0.1 below gives 0.7999…; both need
  // rounding to two decimals.
  expect(changeOf(before, tokens, 5.2)).toBe('，发布后将退还您代币：0.3')
  expect(mostBounty({ ...tokens, balance: 0.7 }, { ...before, score: 0.1 })).toBe(0.8)
  // Promised points don't add to tokens: the most is 5.5, not 105.5.
  expect(mostBounty(tokens, promised)).toBe(5.5)
})
