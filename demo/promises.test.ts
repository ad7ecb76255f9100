// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { type CallSite, freshSite } from './callSite'

// What members wait for comes at once.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout'] }))
afterEach(() => void vi.useRealTimers())
const later = () => vi.advanceTimersByTime(130_000)

/** Founds a circle, which then is open, and gives its number. */
async function found(founder: CallSite, name: string, property = 0): Promise<number> {
  await founder('vyapi/com/createUpdateCircle', { name, property })
  later()
  const circles: { id: number; name: string }[] = (await founder('vyapi/com/myCircles')).data
  return circles.find(circle => circle.name === name)?.id ?? 0
}

/** Publishes a short post and gives its number. */
async function publish(writer: CallSite, content: string, more: object = {}): Promise<number> {
  await writer('vyapi/com/sendThread', { type: 1, is_weibo: 1, is_close_comment: 1, content, ...more })
  const { uid } = (await writer('vyapi/user/infoGet')).data
  return (await writer('vyapi/user/myPost', { uid, type: 0 })).data.list[0].id
}

it('never gives a number twice, so that nothing new stands in the place of what is gone', async () => {
  const site = freshSite()
  const [founder, other] = [await site.as(5), await site.as(9)]
  const circles = [await found(founder, '早起的人'), await found(other, '晚睡的人')]
  expect(new Set(circles).size).toBe(2)

  const old = await publish(founder, '写错了')
  await other('vyapi/com/postAdd', { thread_id: old, content: '哪里错了？', to_reply_id: 0 })
  await founder('vyapi/com/deleteCom', { id: old })
  const next = await publish(other, '重新写')
  expect(next).not.toBe(old)
  expect((await other('vyapi/com/threadReply', { tid: next, type: 1 })).data.list).toBeNull()
})
