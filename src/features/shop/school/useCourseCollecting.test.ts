/*
 * Holds back the record of a course, taps to collect it in the meantime, and then lets the record
 * say that it is collected already. The tap must not turn into a removal.
 */
import { expect, test } from 'vitest'
import { isOn } from '@/api/reply'
import { markLaunched } from '@/store/launched'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { useCourse } from './useCourse'
import { useCourseCollecting } from './useCourseCollecting'

test('an early tap on a course that is collected already leaves it in the collection', async () => {
  markLaunched()
  await logIn(1)
  const path = 'columnapi/column_api/get_column_list'
  await tellSite('fault', { path, delay: 60_000, times: 1 })
  // Filled in by `setup`, so that the test can reach what lives inside the component.
  const tap = { collect: async (): Promise<unknown> => undefined, isCollected: () => false }
  mount({
    setup() {
      const open = useCourse(1, 'column')
      tap.collect = useCourseCollecting(open)
      tap.isCollected = () => isOn(open.course.value.is_collect)
      return () => undefined
    },
  })
  const collected = tap.collect()
  // Until this answer comes, the tap waits in `whole.needed()`.
  await tellSite('answer', { path })
  await collected
  expect(tap.isCollected()).toBe(true)
  // The end state alone could hide a removal followed by a new collecting, so the calls are
  // checked as well.
  expect(await tellSite('calls', { path: 'columnapi/column_api/delCollect' })).toEqual([])
})
