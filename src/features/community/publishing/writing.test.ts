/*
 * Checks how a post travels between back end and editor: `writingOf` turns a record into a
 * writing, `bodyOf` turns that into the fields to be sent, and an unchanged post must come out as
 * it went in. Further tests cover the steps between: what a moderator may change, how forum and
 * readers depend on each other, and what holds up sending.
 */
import { expect, test } from 'vitest'
import type { EditablePost } from '@/api/records'
import { question } from '@/kit/dialogs'
import { writingKinds } from '@/ui/publishing/postKinds'
import { leaveToAuthor } from './authorsOwn'
import { answererFields, lacksReaders, nameReaders, readersIn } from './readers'
import {
  bodyOf,
  chooseForum,
  emptyWriting,
  everybody,
  type Origin,
  unsentPart,
  type Writing,
  writingOf,
} from './writing'

/**
 * Mixes the shapes that `writingOf` has to cope with: pictures as strings and objects, goods in
 * nested lists, a mention without a uid, and '0' in place of a list.
 */
const record = {
  id: 12,
  user: { uid: 3, nickname: '阿树', avatar: '' },
  title: '',
  content: ' 桂花开了 ',
  update_time: 77,
  image: ['a.jpg', { image: 'b.jpg' }],
  forum: [{ id: 5, name: '徒步', logo: 'l.png', is_anonymous: 1 }],
  class_id: 51,
  class_name: '装备',
  oid: 9,
  topic: ['抬头看云'],
  audio_id: 'v1',
  audio_url: 'v.wav',
  audio_time: 7.6,
  file: [{ id: 4, fileName: '表格', fileFormat: '.xlsx' }],
  product_id: [[{ id: 801 }], [{ id: 802 }]],
  column_id: [[]],
  at_user: [{ uid: 8 }, { nickname: '无号' }],
  at_department: '0',
  see_user: '',
  see_department: [{ id: 2 }],
  look_jurisdiction: 0,
  nameless_id: 4711,
  is_close_comment: 0,
  is_support_reply_nameless: 1,
  reward_open: 1,
  send_message: 0,
  pay_set: { picture_pay: 1, pay_type: 1, pay_amount: 20 },
} as unknown as EditablePost

/**
 * Follows from `record`: 7.6 seconds are rounded down to 7, and the empty inner list of columns
 * becomes undefined. The topic has the id 9, so `oid` carries it and `topic` stays empty.
 */
const sent = {
  content: '桂花开了',
  image: '["a.jpg","b.jpg"]',
  type: 1,
  is_weibo: 1,
  fid: 5,
  class_id: 51,
  oid: 9,
  topic: '',
  audio_id: 'v1',
  audio_time: 7,
  file_data: '4',
  product_id: '801,802',
  column_id: undefined,
  is_at: 1,
  at_user: '8',
  at_department: '',
  is_see: 1,
  see_department: '2',
  send_department: '2',
  is_close_comment: 0,
  is_support_reply_nameless: 1,
  reward_open: 1,
  picture_pay: 1,
  content_pay: false,
  pay_amount: 20,
}

test('what the back end hands out to be edited goes back to it as it was', () => {
  const post = writingOf(record, 2, false)
  expect(bodyOf(post)).toMatchObject({ ...sent, id: 12, uid: 3, draft: 0 })
  const unsigned = { ...record, user: undefined, nameless_id: 0, is_anonymity: 1 }
  const draft = writingOf(unsigned as unknown as EditablePost, 2, true)
  // The id of a draft goes out as `draft_id`, because `id` stands for a published post. Publishing
  // from a draft sends the string '2', saving one the number 1.
  const continued = { ...sent, id: undefined, uid: '', draft: '2', draft_id: 12 }
  expect(bodyOf(draft)).toMatchObject(continued)
  expect(bodyOf(draft, true).draft).toBe(1)
  expect([post.isNameless, draft.isNameless]).toEqual([true, true])
})

test('a question keeps its bounty, its topic and its goods through an edit; a bounty that was cleared keeps its kind', () => {
  const answer = { award: { award_score: 30, award_type: '积分' } }
  const asked = { ...record, title: '怎么养？', answer, award_score_type: 2, column_id: [[{ id: 701 }]] }
  const question = writingOf(asked as unknown as EditablePost, 12, false)
  const { selectedReward } = question
  expect(bodyOf(question)).toMatchObject({
    id: 12,
    type: 12,
    is_weibo: 1,
    oid: 9,
    column_id: '701',
    audio_id: 'v1',
    award_score: 30,
    award_score_type: 2,
  })
  // The kind is read from the reward's `id`, so 2 still goes out without a score.
  if (selectedReward) selectedReward.score = undefined
  expect(bodyOf(question)).toMatchObject({ award_score: undefined, award_score_type: 2 })

  // An empty `answer` means no bounty, so both award fields fall back to ''. The topic has lost
  // its title, but `oid` 9 is enough to keep it.
  const draft = writingOf({ ...asked, answer: '', topic: undefined } as unknown as EditablePost, 12, true)
  expect(bodyOf(draft)).toMatchObject({ award_score: '', award_score_type: '', oid: 9 })
})

test.each([
  [
    'a moderator',
    0,
    { from: 'grab', reward_open: 1, pay_amount: 20, see_department: '2', product_id: '801,802' },
  ],
  ['its author', 1, { reward_open: 0, pay_amount: '', see_department: '', product_id: undefined }],
] as const)('of a post that waits on the phone, %s sends what they may change', (_, is_me, expected) => {
  // With `is_me` 0 the post counts as somebody else's, and `leaveToAuthor` lays the author's
  // settings over the blank ones that were kept; with 1 the blanks stay. The typed text wins in
  // both cases.
  const post = writingOf({ ...record, is_me, from: 'grab' }, 2, false)
  const kept = { ...emptyWriting(2), content: '桂花谢了' }
  leaveToAuthor(kept, post)
  expect(bodyOf(kept)).toMatchObject({ content: '桂花谢了', ...expected })
})

const writing = (more: Partial<Writing>) => ({ ...emptyWriting(2), ...more })

// Missing and empty pictures differ: undefined sends no list, while [] is sent as '[]', so that an
// edit can take away the last one.
test.each<[string, Partial<Writing>, object]>([
  ['no picture ever', {}, { image: undefined, is_see: 0, oid: '0', fid: '' }],
  ['all pictures removed', { pictures: [] }, { image: '[]' }],
  ['a post whose pictures stand in its text', { kind: 1, pictures: [] }, { image: undefined }],
  ['a typed topic', { topic: { title: '早餐' } }, { oid: '0', topic: '早餐' }],
  ['for followers', { readers: readersIn('followers') }, { is_see: 1, look_jurisdiction: 1, see_user: '' }],
  [
    'for one member',
    { readers: { ...readersIn('author'), members: [{ uid: 8 }] } },
    { is_see: 1, see_user: '8', look_jurisdiction: 0 },
  ],
  ['a source that was typed for another declaration', videoFrom(2), { statement: 2, statement_content: '' }],
  ['a reprint', videoFrom(4), { statement: 4, statement_content: 'https://example.com' }],
])('sends %s', (_, given, expected) => expect(bodyOf(writing(given))).toMatchObject(expected))

/** An example of each part that goes out with a post. Bylines and questionnaires are sent in their own way. */
const parts: Record<Exclude<keyof Writing, Origin | 'kind' | 'isNameless' | 'survey'>, unknown> = {
  from: 'grab',
  title: '桂花',
  content: '开了',
  cover: 'a.jpg',
  cover_mode: 'big_cover',
  pictures: [{ filePath: 'a.jpg', src: { path: 'a.jpg' } }],
  video: { id: 7 },
  voice: { id: 7 },
  files: [{ id: 7 }],
  goods: [{ id: 7 }],
  columns: [{ id: 7 }],
  forum: { fid: 7 },
  topic: { id: 7 },
  at_user: [{ uid: 7 }],
  at_department: [{ id: 7 }],
  readers: readersIn('followers'),
  takesNamelessComments: true,
  closesComments: true,
  takesTips: true,
  pushes: true,
  pay_set: { file_pay: 1 },
  declaration: { id: 7 },
  selectedReward: { score: 7 },
}

// Changes one part at a time and builds the body for each kind, because a part may count in some
// kinds only, such as `video` in films. One differing body is enough to pass.
test.each(Object.entries(parts))('%s is sent', (part, example) => {
  const bodies = (more: object) => writingKinds.map(kind => bodyOf({ ...emptyWriting(kind), ...more }))
  expect(bodies({ [part]: example })).not.toEqual(bodies({}))
})

/**
 * Has to be a function declaration: the table above calls it while the file loads, before a
 * constant in this place would have its value.
 */
function videoFrom(id: number): Partial<Writing> {
  return { kind: 6, declaration: { id, label: '', content: 'https://example.com' } }
}

test('a post for the members of a forum waits for another one, and is never opened to everybody', () => {
  const chosen = writing({ readers: readersIn('forum'), at_user: [{ uid: everybody }, { uid: 8 }] })
  chooseForum(chosen, { fid: 5, fname: '徒步' })
  expect(chosen.at_user).toEqual([{ uid: 8 }])
  // The readers stay restricted to forum members, so sending has to wait for a new choice.
  chooseForum(chosen)
  expect(lacksReaders(chosen)).toMatch('请选择版块')
  chooseForum(chosen, { fid: 6, fname: '阳台种菜' })
  expect([lacksReaders(chosen), bodyOf(chosen).look_jurisdiction]).toEqual([undefined, 3])
})

test.each([
  ['changes nothing', false, { power_choose: 0 }],
  ['opens it to all when that is wanted', true, answererFields(readersIn('everybody'))],
])('whoever picks nobody for a questionnaire that may be for some %s', async (_, isWanted, sent) => {
  const published = { readers: { ...readersIn('everybody'), maybeOthers: true } }
  // Not awaited yet, since the promise needs the answer that the next line gives.
  const naming = nameReaders(published, [], [])
  question.value?.answer(isWanted)
  await naming
  expect(answererFields(published.readers)).toEqual(sent)
})

test('sending waits for what is on its way', () => {
  expect(unsentPart(writing({ pictures: [{ filePath: 'blob:a', progress: 40 }] }))).toMatch('图片正在上传中')
  // This file is both unsent and failed. `unsentPart` tests for failure first, so the member is
  // told to act and not to wait.
  const files = [{ id: '', name: 'a.pdf', size: 1, local: 'blob:b', failed: true }]
  expect(unsentPart(writing({ files }))).toMatch('附件上传失败')
  expect(unsentPart(writing({ pictures: [{ filePath: 'a', src: { path: 'a' } }] }))).toBeUndefined()
})
