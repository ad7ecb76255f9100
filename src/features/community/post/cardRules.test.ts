/*
 * Runs the rules behind a post's card as tables of cases: the tag beside the author, the forums
 * and topic below, the people mentioned, the status, the cover, summary and pictures, the lines a
 * text fills and what a video declares. Each row lays a few fields over one plain post, so it
 * names only what its case depends on. Results with several parts are joined into a short text,
 * which checks their order as well as their presence.
 */
import { expect, test } from 'vitest'
import type { InitConfig } from '@/api/initConfig'
import type { PostRecord } from '@/api/records'
import { parseTime } from '@/kit/format'
import { cardBody, declarationOf, linesOf, mentionsOf, picturesOf } from './cardBody'
import { getStatus } from './postStatus'
import { headerTag, tagsBelow } from './tags'

/**
 * The fields come last and win over the defaults. Their type is a bare `object`, so rows can also
 * pass what a reply may hold in place of a proper value, such as `null` or "0" for a list.
 */
const post = (fields: object): PostRecord => ({
  id: 1,
  post_id: 1,
  type: 1,
  user: { uid: 1, nickname: '', avatar: '' },
  nameless_id: 0,
  title: '标题',
  summary: '摘要',
  reply_count: 0,
  support_count: 0,
  ...fields,
})

/**
 * The threshold of 10 separates the rows with 10 and 9 replies, and the "0" of `new_icon` is what
 * keeps the tag away in the row with `is_new`.
 */
const community: InitConfig['community'] = {
  id: 1,
  forum_name: '版块',
  user_name: '版主',
  threshold: 10,
  recommend_icon: '1',
  essence_icon: '1',
  hot_icon: '1',
  new_icon: '0',
}

test.each([
  ['the author reads what is under review', { status: 2, is_essence: 1 }, {}, 'audit'],
  ['others do not', { status: 2, is_essence: 1 }, { uid: 2 }, 'essence'],
  ['nor does a feed say so', { status: 2 }, { inFeed: true }, undefined],
  ['a questionnaire is reviewed elsewhere', { status: 2, qid: 5 }, {}, undefined],
  ['a pin comes first in a feed', { index_top: 1, is_essence: 1 }, { inFeed: true }, 'top'],
  ["as does one on the member's own page", { personal_top: 1 }, { hasTop: true }, 'top'],
  ['other lists have an order of their own', { index_top: 1, is_essence: 1 }, {}, 'essence'],
  ['recommended in its forum', { detail_top: 1, is_essence: 1 }, {}, 'recommend'],
  ['at the threshold it is hot', { reply_count: 10 }, {}, 'hot'],
  ['below it is not', { reply_count: 9 }, {}, undefined],
  ['a tag that the site has switched off', { is_new: 1 }, {}, undefined],
])('beside the author: %s', (_, fields, reader, tag) => {
  // The reader is the post's author, member 1, unless the row gives another `uid`. It is a text
  // here and a number in the post, so the rule has to match ids across both types.
  expect(headerTag(post(fields), { uid: '1', community, ...reader })).toBe(tag)
})

/**
 * Three forums, one more than the two that the rows expect to see named.
 */
const forums = [1, 2, 3].map(id => ({ id, name: `版块${id}`, logo: '' }))

test.each([
  ['two forums, the others on request', { forum: forums }, { forum: true, inFeed: true }, '1 2 more'],
  ['one record for one forum', { forum: forums[0] }, { forum: true }, '1'],
  ['no forum', { forum: [null] }, { forum: true }, ''],
  ['a removed post', { forum: forums, status: -1 }, { forum: true }, ''],
  ['a forum that goes without saying', { forum: forums }, { inFeed: true }, ''],
  ['a topic beside it', { forum: forums, topic: ['话题'] }, { inFeed: true }, '1 2 话题'],
  ["on the topic's own page", { forum: forums, topic: ['话题'] }, {}, '1 2 more'],
])('below the post: %s', (_, fields, options, expected) => {
  // The answer becomes one text: ids of the named forums, then "more", then the topic. "1 2 more"
  // means that the third forum waits for a request; with a topic beside them, "1 2 话题" expects no
  // such offer.
  const { forums, more, topic } = tagsBelow(post(fields), options)
  expect([...forums.map(({ id }) => id), more && 'more', topic].filter(Boolean).join(' ')).toBe(expected)
})

test('who is mentioned, departments first', () => {
  const anna = { uid: 1, nickname: 'Anna' }
  const names = (fields: object) =>
    mentionsOf(post(fields)).map(({ dep_name, nickname }) => dep_name ?? nickname)
  expect(names({ at_user: [anna], at_department: [{ dep_name: '设计中心' }] })).toEqual(['设计中心', 'Anna'])
  // Neither may throw: "0" is no array and becomes an empty list, and the `null` entry is dropped
  // before the names are read from it.
  expect(names({ at_user: [null], at_department: '0' })).toEqual([])
})

/**
 * A fixed time, handed to `getStatus`, so that the outcome doesn't depend on when the test runs.
 * It is in milliseconds, while the times of an event are in seconds.
 */
const now = parseTime('2026-05-01 12:00')
const at = (minutes: number) => now / 1000 + minutes * 60
/**
 * Minutes from now for the start and end of enrolment, then of the activity itself.
 */
const event = (enrollFrom: number, enrollTo: number, from: number, to: number) => ({
  type: 13,
  event: {
    enroll_start_time: at(enrollFrom),
    enroll_end_time: at(enrollTo),
    start_time: at(from),
    end_time: at(to),
  },
})

// The zeros test the exact limits: enrolment that ends now is still open, an activity that starts
// now is running, and one that ends now is over. Times may also be texts, and a `status_value`
// wins over what the times say: the same start gives 活动未开始 without it and 报名进行中 with it.
test.each([
  [event(1, 2, 3, 4), '报名未开始'],
  [event(-1, 0, 3, 4), '报名进行中'],
  [event(-2, -1, 3, 4), '报名已截止'],
  [event(-3, -2, 0, 4), '活动进行中'],
  [event(-4, -3, -2, 0), '活动已结束'],
  [{ type: 13, event: { start_time: '2026-05-01 12:01:00' } }, '活动未开始'],
  [{ type: 13, event: { start_time: '2026-05-01 12:01:00', status_value: '报名进行中' } }, '报名进行中'],
  [{ type: 13, event: {} }, undefined],
  [{ type: 13 }, undefined],
  [{ type: 11, question: { end_time_show: '无限制' } }, '问卷进行中'],
  [{ type: 11, question: { end_time_show: '2026-05-01 11:59:59' } }, '问卷已结束'],
  [{ type: 12, answer: { show_answer_input: 1 } }, '问题待回答'],
  [{ type: 12, answer: '' }, '问题已解决'],
  [{ type: 1 }, undefined],
])('%j: %s', (fields, title) => {
  expect(getStatus(post(fields), now)?.title).toBe(title)
})

const picture = { image: 'a.jpg' }
/**
 * `cardBody` gives a summary only where `pay_set` exists, so rows without this expect none,
 * whatever else they hold.
 */
const free = { pay_set: { content_pay: 0 } }

// Two rows differ only in what is paid for: with `need_pay` 1, a `content_pay` of 1 keeps the
// summary and 0 drops it. The question has type 12, above 10, so its first picture stands beside
// the title, which rules out the summary, and only type 1 gets a grid.
test.each([
  ['an article', { ...free, image: [picture] }, 'cover above, summary'],
  ['one with its cover beside', { ...free, cover: 'b.jpg', cover_mode: 'left_and_right' }, 'cover beside'],
  ['three pictures and no cover', { ...free, image: [picture, picture, picture] }, 'summary, pictures 1'],
  ['pictures that the article shows itself', { image: [picture, picture], image_show_type: 4 }, ''],
  ['a text to pay for', { pay_set: { content_pay: 1 }, need_pay: 1 }, 'summary'],
  ['another part to pay for', { ...free, need_pay: 1 }, ''],
  ['a short post', { is_weibo: 1, image: [picture] }, 'pictures 2'],
  ['one that only speaks', { is_weibo: 1, summary: null, image: null }, ''],
  ['a video', { ...free, type: 6, cover: 'b.jpg' }, 'summary'],
  ['an article with a video', { ...free, video_id: 'f3a1', cover: 'b.jpg' }, 'summary'],
  ['a question', { ...free, type: 12, image: [picture, picture] }, 'cover beside'],
  ['a questionnaire without pictures', { ...free, type: 11, question: { content: '五题' } }, 'summary'],
])('on a card, %s', (_, fields, parts) => {
  const record = post(fields)
  const { cover, beside, hasSummary } = cardBody(record)
  const pictures = picturesOf(record)
  // The number after "pictures" tells a short post (2) from an article (1); it doesn't count
  // pictures. `hasSummary` takes no account of short posts, so they are left out here.
  const drawn = [
    cover && `cover ${beside ? 'beside' : 'above'}`,
    hasSummary && !record.is_weibo && 'summary',
    pictures && `pictures ${pictures.isShort ? 2 : 1}`,
  ]
  expect(drawn.filter(Boolean).join(', ')).toBe(parts)
})

test('long texts are told apart by what they fill, not by their letters', () => {
  expect(linesOf('一二三四五六七八九十', 5)).toBe(2)
  // Eleven characters, the space included, count half each: 5.5 of 6, so one line.
  expect(linesOf('ten letters', 6)).toBe(1)
  // Each code in brackets becomes two wide characters, 4 of 4. Counted as 17 plain letters they
  // would be 8.5 wide and fill three lines.
  expect(linesOf('[ThumbsUp][Heart]', 4)).toBe(1)
  // The empty line counts as one too, so the sum is 1 + 1 + 1 + 1.
  expect(linesOf('一\n二\n\n四', 20)).toBe(4)
})

// Both codes may be numbers or texts. 9 has no warning and adds nothing, not even the separator; 6
// leaves the warning alone.
test.each([
  [{ statement: '1', statement_value: '含AI生成内容', other_statement: '3' }, '含AI生成内容;请理性适度消费'],
  [{ statement: 1, statement_value: '含AI生成内容', other_statement: 9 }, '含AI生成内容'],
  [{ statement: 6, other_statement: 2 }, '内容含有高危险行为，请勿模仿'],
  [{ statement: 2, statement_value: '' }, undefined],
  [undefined, undefined],
])('a video declares %j: %s', (statement, text) => {
  // An empty `statement_value` comes back as an empty text rather than `undefined`; both mean that
  // there is nothing to show.
  expect(declarationOf(post({ statement })) || undefined).toBe(text)
})
