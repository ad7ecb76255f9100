import { expect, test } from 'vitest'
import { ref } from 'vue'
import { lostReply, okReply, type Reply } from '@/api/reply'
import { useSetting } from './useSetting'

test('of quick changes the last one is sent last; when it is lost, what was taken before shows again', async () => {
  const stored = ref(['a', 'b', 'c'])
  const sent: [order: string[], answer: (reply: Reply) => void][] = []
  const save = (order: string[]) => new Promise<Reply>(answer => sent.push([order, answer]))
  const shown = useSetting(stored, save, () => '已保存')

  shown.value = ['b', 'a', 'c']
  // A page that opens before the answer begins with it.
  expect(stored.value).toEqual(['b', 'a', 'c'])
  shown.value = ['b', 'c', 'a']
  shown.value = ['c', 'b', 'a']
  expect(sent).toHaveLength(1)
  sent[0]?.[1](okReply(undefined))
  await expect.poll(() => sent.length).toBe(2)
  expect(sent[1]?.[0]).toEqual(['c', 'b', 'a'])
  sent[1]?.[1](lostReply)
  await expect.poll(() => shown.value).toEqual(['b', 'a', 'c'])
  expect(sent).toHaveLength(2)
})
