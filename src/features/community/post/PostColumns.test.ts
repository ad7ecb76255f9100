import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h, onMounted } from 'vue'
import { provideScroller, usePageContext } from '@/kit/page'
import { usePagedList } from '@/ui/lists/usePagedList'
import { mount } from '../../../../test/mount'
import PostColumns from './PostColumns.vue'

const posts = Array.from({ length: 2000 }, (_, index) => ({
  id: index,
  post_id: index,
  type: 1 as const,
  nameless_id: 0,
  title: `第${index}篇`,
  summary: '',
  image: [{ image: '', width: 800, height: 800 }],
  user: { uid: 1, nickname: '林晓', avatar: '' },
  reply_count: 0,
  support_count: 0,
}))

test('of 2,000 posts only those near the screen are in the page', async () => {
  let box: HTMLElement | undefined
  mount(
    defineComponent(() => {
      const { scroller } = provideScroller(usePageContext())
      onMounted(() => (box = scroller.value))
      const list = usePagedList({ load: async () => ({ items: posts, end: true }) })
      void list.loadMore()
      const columns = h(PostColumns, { list })
      return () => h('div', { ref: scroller, style: 'height: 800px; overflow: auto' }, [columns])
    }),
  )
  const cards = page.getByRole('article')
  await expect.element(page.getByText('第1篇')).toBeVisible()
  if (!box) throw new Error('Nothing to scroll')
  box.scrollTop = box.scrollHeight
  await expect.element(page.getByText('第1999篇')).toBeVisible()
  expect(cards.all().length).toBeLessThan(30)
})
