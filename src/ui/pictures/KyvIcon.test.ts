import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h } from 'vue'
import { useStore } from '@/store/root'
import { mount } from '../../../test/mount'
import KyvIcon from './KyvIcon.vue'

const star = 'fluent--star-24-regular'

test('a tap goes to the row behind, unless somebody listens to the icon', async () => {
  const onRow = vi.fn()
  const onIcon = vi.fn()
  mount(() =>
    h('div', { onClick: onRow }, [
      h(KyvIcon, { icon: star, 'data-testid': 'plain', style: 'margin-right: 40px' }),
      h(KyvIcon, { icon: star, 'aria-label': '收藏', onClick: onIcon }),
    ]),
  )
  await page.getByRole('button', { name: '收藏' }).click()
  expect([onIcon, onRow].map(({ mock }) => mock.calls.length)).toEqual([1, 0])
  await page.getByTestId('plain').click()
  expect([onIcon, onRow].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})

test('grows with the font level, unless told not to', async () => {
  mount(() => [
    h(KyvIcon, { icon: star, 'data-testid': 'grows' }),
    h(KyvIcon, { icon: star, 'data-testid': 'stays', size: '16', grows: false }),
  ])
  const widths = () =>
    ['grows', 'stays'].map(name => {
      const rpx = Math.min(innerWidth, 430) / 750
      return Math.round(page.getByTestId(name).element().getBoundingClientRect().width / rpx)
    })
  expect(widths()).toEqual([40, 32])
  useStore().setFontLevel('large')
  await expect.poll(widths).toEqual([44, 32])
})
