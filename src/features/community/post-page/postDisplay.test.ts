/*
 * Checks the rules for showing a post with small records: its pictures, cover, locked text and
 * price. `post` and `config` supply defaults, so a row names little more than what makes its case
 * different.
 */
import { expect, test } from 'vitest'
import type { InitConfig } from '@/api/initConfig'
import type { PostRecord } from '@/api/records'
import { coverOf, imagesOf, isTextLocked, payText, picturePlace } from './postDisplay'

const post = (fields: Partial<PostRecord>) =>
  ({ id: 1, type: 1, title: '标题', summary: '摘要', content: '正文', ...fields }) as PostRecord
/**
 * An `editor_end_time` of 1000 is the border between old and new articles: 500 is old, 2000 is
 * new.
 */
const config = (cover_show: 0 | 1, more: Partial<InitConfig> = {}) =>
  ({ community: { cover_show }, editor_end_time: 1000, ...more }) as InitConfig

const image = [{ image: 'a.jpg' }]
// Neither an empty text nor a list with an empty text in it has an `image` in its first entry, so
// both end as no pictures.
test.each([
  ['' as const, 0],
  [[''], 0],
  [undefined, 0],
  [image, 1],
])('%j holds %i pictures', (given, count) => {
  expect(imagesOf({ ...post({}), image: given } as PostRecord)).toHaveLength(count)
})

// Rows without `create_new_time` don't count as old, since `Number(undefined)` is NaN and no
// comparison with it holds. The number in each row is `cover_show`, which chooses between a grid
// and a swiper for short posts; a question gets its grid either way.
test.each([
  ['a short post, pictures below', { is_weibo: 1 }, 1, 'grid'],
  ['a short post, pictures first', { is_weibo: 1 }, 0, 'swiper'],
  ['an announcement', { is_weibo: 1, is_announce: 1 }, 0, undefined],
  ['a question', { type: 12 }, 0, 'grid'],
  ['an article holds its own', { create_new_time: 2000 }, 1, undefined],
  ['an article of the old editor', { create_new_time: 500 }, 1, 'grid'],
  ['an old one from the back office', { create_new_time: 500, from: 'HouTai' }, 1, undefined],
  ['no pictures', { is_weibo: 1, image: [] }, 1, undefined],
] as [string, Partial<PostRecord>, 0 | 1, string | undefined][])(
  'pictures of %s',
  (_, fields, cover_show, place) => {
    // `image` stands before the fields, so that the last row can replace it with an empty list.
    expect(picturePlace(post({ image, ...fields }), config(cover_show))).toBe(place)
  },
)

test.each([
  ['an article', { cover: 'c.jpg' }, ['c.jpg', 9 / 16]],
  ['an article beside its title', { cover: 'c.jpg', cover_mode: 'left_and_right' }, ['c.jpg', 3 / 4]],
  [
    'a questionnaire',
    { type: 11, question: { image: 'q.jpg', cover_mode: 'left_and_right' } },
    ['q.jpg', 3 / 4],
  ],
  ['an activity', { type: 13, cover: 'c.jpg' }, ['c.jpg', 3 / 4]],
  ['a short post', { cover: 'c.jpg', is_weibo: 1 }, undefined],
  ['a video', { type: 6, cover: 'c.jpg' }, undefined],
  ['a post without one', {}, undefined],
] as [string, Partial<PostRecord>, unknown][])('cover of %s', (_, fields, cover) => {
  const found = coverOf(post(fields))
  // Without a cover `found` is undefined and passes through `&&`, which is what those rows expect.
  expect(found && [found.src, found.ratio]).toEqual(cover)
})

// A `content_rate` of 30 means that a part is free, so the text isn't locked.
test('a paid text is hidden as long as none of it is free', () => {
  const paid = (content_rate: number, fields = {}) =>
    isTextLocked(post({ need_pay: 1, pay_set: { content_pay: 1, content_rate }, ...fields }))
  expect([paid(0), paid(30), paid(0, { need_pay: 0 }), paid(0, { is_weibo: 1 })]).toEqual([
    true,
    false,
    false,
    false,
  ])
})

// `pay_type` picks the unit by its place: 0 yuan, 1 points, 2 tokens, also when it comes as text.
// The posts have no files, so `file_pay` adds no word, and the last price ends without naming any
// part.
test.each([
  [{ pay_type: 0, pay_amount: 9.9, content_pay: 1, picture_pay: 1 }, '支付￥ 9.9 元解锁全部付费内容和图片'],
  [{ pay_type: 1, pay_amount: 100, content_pay: 1, file_pay: 1 }, '支付 100 积分解锁全部付费内容'],
  [{ pay_type: '2', pay_amount: 2, file_pay: 1 }, '支付 2 兰币解锁全部付费'],
] as [PostRecord['pay_set'], string][])('price %#', (pay_set, text) => {
  const names = config(1, { com_thread_pay_score_name: '积分', token_name: '兰币' })
  expect(payText(post({ pay_set, image }), names)).toBe(text)
})
