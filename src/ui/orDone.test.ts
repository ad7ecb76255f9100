import { beforeEach, expect, test } from 'vitest'
import { lostReply, noReply, okReply } from '@/api/reply'
import { logIn } from '../../test/site'
import { orDone } from './orDone'

beforeEach(() => logIn(1))

const expired = { code: 200, msg: 'error', data: { need_login: 1 }, yes: false } as const
test.each([
  ['a yes', okReply('好'), false, true],
  ['a lost answer', lostReply, true, true],
  ['a lost answer', lostReply, false, false],
  ['a refusal', noReply('已被删除'), true, true],
  ['a refusal', noReply('没有权限'), false, false],
  ['an expired login', expired, true, false],
])('%s counts (%o) where it is done: %s → %s', async (_, reply, isDone, counts) => {
  expect((await orDone(Promise.resolve(reply), async () => isDone)).yes).toBe(counts)
})

test('nobody hears what has become of another member’s change', async () => {
  const change = orDone(
    logIn(2).then(() => lostReply),
    async () => true,
  )
  expect((await change).yes).toBe(false)
})
