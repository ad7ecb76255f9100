import { expect, test, vi } from 'vitest'
import { lostReply, okReply, type Reply } from '@/api/reply'
import { mount } from '../../../../test/mount'
import { useLastAnswer } from './useLastAnswer'

test('an answer that did not come is asked for again when the network is back, and no longer than that', async () => {
  const load = vi.fn<() => Promise<Reply<string>>>().mockResolvedValueOnce(lostReply)
  load.mockResolvedValue(okReply('有'))
  const { read } = mount<{ read: () => unknown }>({
    setup(_, { expose }) {
      const answer = useLastAnswer('answer', load)
      expose({ read: () => answer.value })
      return () => undefined
    },
  })
  const comeBack = () => dispatchEvent(new Event('online'))
  comeBack()
  expect(read()).toBeUndefined()
  comeBack()
  await vi.waitFor(() => expect(read()).toBe('有'))
  comeBack()
  expect(load).toHaveBeenCalledTimes(2)
})
