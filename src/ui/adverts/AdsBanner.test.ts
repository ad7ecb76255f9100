import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { reactive } from 'vue'
import type { Advert } from '@/api/adverts'
import { phoneItem } from '@/kit/storage'
import { mount } from '../../../test/mount'
import { leaveCopy, tellSite } from '../../../test/site'
import AdsBanner from './AdsBanner.vue'

const advert = (id: number, platform?: number[]): Advert => ({ id, pic: 'data:,', platform })

test('shows what is meant for this phone, and reports the hundredth view with all before it', async () => {
  await tellSite('fault', {
    path: 'vyapi/adv/adv',
    body: { code: 200, msg: 'ok', data: [advert(7, [3]), advert(8, [4]), advert(9)] },
  })
  const before = Array.from({ length: 99 }, (_, index) => index + 1000)
  phoneItem('adCountInfo').set(before)
  mount(AdsBanner, { type: 77 })
  await expect.poll(() => page.getByLabelText('查看广告').elements()).toHaveLength(2)
  expect(phoneItem('adCountInfo').get()).toEqual([])

  const lastReport = async () => {
    const calls = await tellSite<{ fields: object }[]>('calls', { path: 'vyapi/adv/exposure_census' })
    return calls.at(-1)?.fields
  }
  await expect.poll(lastReport).toEqual({ id: [...before, 8].join() })
})

test('adverts of an earlier time keep the place of the new ones, which alone are counted', async () => {
  const body = { code: 200, msg: 'ok', data: [advert(8)] }
  await tellSite('fault', { path: 'vyapi/adv/adv', delay: 100, body })
  phoneItem('adCountInfo').set([])
  leaveCopy('adverts78', [advert(7)])
  const props = reactive({ type: 78, loadAdCount: false })
  mount(AdsBanner, props)
  props.loadAdCount = true
  await expect.poll(() => phoneItem('adCountInfo').get()).toEqual([8])
})
