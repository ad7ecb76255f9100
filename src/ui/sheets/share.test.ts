import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { useInit } from '@/store/init'
import { buildShareInfo, cutTitle } from './share'

beforeEach(() => {
  setActivePinia(createPinia())
  Object.assign(useInit().config, {
    share_content: '站点介绍',
    share_picture: 'site.jpg',
    website_name: '兰亭',
  })
})

const wide = '字'.repeat(18)
test.each([
  [wide.slice(1), wide.slice(1)],
  [wide, `${wide}...`],
  [`a${wide}`, `a${wide.slice(1)}`],
  [`${wide}字字`, `${wide}...`],
  ['', ''],
])('%s is cut to %s', (text, cut) => expect(cutTitle(text)).toBe(cut))

const picture = [{ image: 'first.jpg' }]
test.each([
  [{ type: 1, title: '标题', summary: '<p>摘&nbsp;要</p>\n' }, picture, '标题', '摘要', 'first.jpg'],
  [{ type: 12, title: '标题' }, [], '标题', '站点介绍', 'site.jpg'],
  [{ type: 12, title: '标题', summary: '茶&amp;点[Kiss]&lt;br&gt;' }, [], '标题', '茶&点', 'site.jpg'],
  [{ type: 1, title: '标题', from: 'HouTai' }, picture, '标题', '', 'first.jpg'],
  [{ type: 1, is_weibo: 1, content: '动态<br>第二行' }, picture, '动态第二行', '动态第二行', 'first.jpg'],
  [{ type: 4, title: '资讯', content: '正文' }, [], '资讯', '正文', 'logo.jpg'],
  [{ type: 6, title: '视频', cover: 'c.jpg' }, [], '视频', '站点介绍', 'site.jpg'],
  [{ type: 11, question: { title: '问卷', content: '说明' } }, [], '问卷', '说明', 'site.jpg'],
  [{ type: 0, title: '活动', summary: '摘要', content: '正文' }, [], '活动', '正文', 'site.jpg'],
] as const)('%j', (post, pictures, title, desc, imgUrl) => {
  const before = structuredClone(post)
  expect(buildShareInfo(post, [...pictures], 'logo.jpg')).toEqual({ title, desc, imgUrl })
  expect(post).toEqual(before)
})

test('a site may put its name behind titles', () => {
  useInit().config.share_suffix = '1'
  expect(buildShareInfo({ type: 1, title: '标题' }).title).toBe('标题丨兰亭')
  useInit().config.share_suffix = '0'
  expect(buildShareInfo({ type: 1, title: '标题' }).title).toBe('标题')
})
