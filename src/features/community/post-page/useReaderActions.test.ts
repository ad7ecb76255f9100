import { expect, test } from 'vitest'
import { isMarked } from '@/api/recordRules'
import { usePage } from '@/kit/page'
import { markLaunched } from '@/store/launched'
import { handOver } from '@/store/opened'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import type { Reading } from './reading'
import { usePostRecord } from './usePostRecord'
import { useReaderActions } from './useReaderActions'

test('an early tap that collects an activity leaves one alone that is collected already', async () => {
  markLaunched()
  await logIn(1)
  const path = 'vyapi/event/get_event'
  await tellSite('fault', { path, delay: 60_000, times: 1 })
  handOver('activity', { id: 618, title: '夜行' }, 618)
  let shown: () => Reading = () => {
    throw new Error('Nothing is shown')
  }
  let collect: () => Promise<unknown> = async () => {}
  mount({
    setup() {
      Object.assign(usePage().query, { id: '', activityId: '618' })
      const { reading } = usePostRecord()
      shown = () => reading.value ?? ({} as Reading)
      collect = useReaderActions(shown, true).collect
      return () => undefined
    },
  })
  const collected = collect()
  await tellSite('answer', { path })
  await collected
  expect(isMarked(shown(), 'collect')).toBe(true)
  expect(await tellSite('calls', { path: 'vyapi/event/collect' })).toEqual([])
})
