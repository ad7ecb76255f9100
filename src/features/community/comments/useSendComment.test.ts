/*
 * Checks what a comment is sent with, under which name, and when it must not be sent at all. Each
 * test opens a writer on a mocked source, types into the draft for a target and sends, then looks
 * at the calls that reached source.send. Questions about showing the name are answered through the
 * shared dialog. Drafts outlive a writer, so several tests open a second one to see what is still
 * known.
 */
import { createPinia, setActivePinia } from 'pinia'
import { reactive } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import type { CommentRecord, PostRecord } from '@/api/records'
import { lostReply, noReply, okReply } from '@/api/reply'
import { question } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { nextTap } from '../../../../test/taps'
import type { CommentSource } from './commentSource'
import { useSendComment } from './useSendComment'

beforeEach(() => {
  // Makes the next send a tap of its own. Two sends without it in between lead to a single call,
  // as the draft test below relies on.
  nextTap()
  localStorage.clear()
  setActivePinia(createPinia())
  Object.assign(useStore(), { hasLogin: true, userInfo: { uid: 7 } })
})

/**
 * The uid is ten times the id, so a mix-up of the two would show: comment 2 must give to_reply_uid
 * 20 and to_reply_id 2.
 */
const comment = (id: number): CommentRecord => ({
  id,
  author_uid: id * 10,
  user: { uid: id * 10, nickname: `${id}`, avatar: '' },
  nameless_id: 0,
  content: '',
  support_count: 0,
})
const accepted = okReply({ info: '评论成功' })
const refused = noReply('您已被禁言')

function open(post: Partial<PostRecord> = {}) {
  const source = {
    name: 'post-1' as const,
    send: vi.fn<CommentSource['send']>().mockResolvedValue(accepted),
    newest: vi.fn<CommentSource['newest']>().mockResolvedValue(okReply([])),
    one: vi.fn<CommentSource['one']>().mockResolvedValue(noReply('')),
    post: vi.fn().mockResolvedValue(okReply(post)),
    tellWhy: () => {},
  }
  const sent = vi.fn()
  // Reactive, since signing writes the fresh answer of source.post into this object and the byline
  // has to follow. Its author is uid 7, which is why a comment on the post itself has to_reply_uid
  // 7.
  const shown = reactive({ author_uid: 7, ...post })
  const writer = useSendComment({ source, post: () => shown, sent })
  return {
    ...writer,
    source,
    sent,
    async type(text: string, target = {}) {
      await writer.write(target)
      if (writer.draft.value) writer.draft.value.value = text
    },
  }
}

/**
 * A reply on a floor names two comments: to_reply_id is the head (2), to_reply_second_id the reply
 * that is answered (3).
 */
const floorReply = { comment: comment(3), head: comment(2) }
// On an anonymous post the name is hidden from the start if the post takes such comments. The
// question takes them too and still sends 0, because what is written to a question itself goes out
// without a byline of its own.
test.each([
  ['the post', {}, {}, { to_reply_uid: 7, to_reply_id: 0 }],
  ['a comment', {}, { comment: comment(2) }, { to_reply_uid: 20, to_reply_id: 2 }],
  ['a reply', {}, floorReply, { to_reply_uid: 30, to_reply_id: 2, to_reply_second_id: 3 }],
  ['an anonymous post', { nameless_id: 4, is_support_reply_nameless: 1 as const }, {}, { is_nameless: 1 }],
  ['an anonymous post that wants names', { nameless_id: 4 }, {}, { is_nameless: 0 }],
  [
    'an anonymous question',
    { nameless_id: 4, is_support_reply_nameless: 1 as const, type: 12 as const },
    {},
    { is_nameless: 0 },
  ],
])('an answer to %s says so', async (_, post, target, fields) => {
  const { type, send, source } = open(post)
  await type('你好', target)
  await send()
  expect(source.send.mock.lastCall?.[0]).toMatchObject({ content: '你好', image: '', is_at: 0, ...fields })
})

const hidden = { ...comment(8), nameless_id: 5, is_postReply_author: 1 as const }
// The last column lists the is_nameless values that were sent. Where it is empty, the member would
// have to show their name, is asked, declines, and nothing goes out.
test.each([
  ['commented here without a name goes on so', { is_support_reply_nameless: 1 as const }, [hidden], [1]],
  ['did so before names were wanted', {}, [hidden], []],
  ['wrote the post without one, and names are wanted', { nameless_id: 4, is_del_thread: 1 as const }, [], []],
  ['asked the question without one', { type: 12 as const, nameless_id: 4, is_me: 1 as const }, [], []],
])('whoever %s: no name shows unless they agree', async (_, post, before, sentAs) => {
  const { type, send, source } = open(post)
  source.newest.mockResolvedValue(okReply(before))
  await type('你好', { comment: comment(2) })
  const sending = send()
  if (!sentAs.length) {
    // The dialog comes only after several awaited answers, so it has to be polled for.
    await expect.poll(() => question.value?.content).toContain('显示你的名字')
    question.value?.answer(false)
  }
  await sending
  expect(source.send.mock.calls.map(([{ is_nameless }]) => is_nameless)).toEqual(sentAs)
})

test('a name that was to be hidden waits when the post has stopped taking such comments meanwhile', async () => {
  const { type, send, source, nameless } = open({ is_support_reply_nameless: 1 })
  await type('你好')
  nameless.value = true
  // The box was opened while hiding was allowed; this answer, fetched on sending, takes that back,
  // so the tick can no longer be honoured without asking.
  source.post.mockResolvedValue(okReply({ is_support_reply_nameless: 0 }))
  const sending = send()
  await expect.poll(() => question.value?.content).toContain('显示你的名字')
  expect(source.send).not.toHaveBeenCalled()
  question.value?.answer(true)
  await sending
  expect(source.send.mock.lastCall?.[0]).toMatchObject({ is_nameless: 0 })
})

test('a comment on its way goes out without its name also when its box is closed, and holds no other one up', async () => {
  const { type, close, send, isBusy, source, nameless } = open({ is_support_reply_nameless: 1 })
  /** Gives a function that lets the comment, which is on its way, go on. */
  async function sendAndClose() {
    await type('别提我的名字')
    nameless.value = true
    let answer = () => {}
    // Holds the signing of the first comment at source.post, so that its box can be closed and
    // another one opened before it goes on.
    source.post.mockReturnValueOnce(
      new Promise(resolve => (answer = () => resolve(okReply({ is_support_reply_nameless: 1 })))),
    )
    const sending = send()
    await expect.poll(() => source.post.mock.calls.length).toBeGreaterThan(0)
    expect(isBusy.value).toBe(true)
    close()
    // Another one bears the name.
    await type('这一条署名', { comment: comment(5) })
    // Changes the draft that is open now. The held comment is signed from its own draft and must
    // keep its tick.
    nameless.value = false
    return async () => {
      answer()
      await sending
    }
  }
  const goOn = await sendAndClose()
  expect(isBusy.value).toBe(false)
  nextTap()
  await send()
  await goOn()
  // The named comment overtakes the held one, and each carries its own text, target and
  // is_nameless.
  expect(source.send.mock.calls).toMatchObject([
    [{ content: '这一条署名', is_nameless: 0, to_reply_id: 5 }],
    [{ content: '别提我的名字', is_nameless: 1, to_reply_id: 0 }],
  ])

  nextTap()
  const goOnLate = await sendAndClose()
  // Another member is logged in by the time the answer comes, so the held comment must not go out
  // under them: the calls stay at 2.
  localStorage.setItem('token', '"of somebody else"')
  localStorage.setItem('userInfo', '{"uid":8}')
  await goOnLate()
  expect(source.send).toHaveBeenCalledTimes(2)
})

test('what stands ticked stays so: when others close it meanwhile, and when no answer told what came before', async () => {
  // Below somebody else's anonymous post everybody begins with the tick.
  const below = open({ nameless_id: 4, is_support_reply_nameless: 1 })
  await below.type('你好')
  below.source.post.mockResolvedValue(okReply({ is_support_reply_nameless: 0 }))
  const sending = below.send()
  await expect.poll(() => question.value?.content).toContain('显示你的名字')
  question.value?.answer(false)
  await sending
  expect(below.source.send).not.toHaveBeenCalled()

  nextTap()
  const later = open({ is_support_reply_nameless: 1 })
  // One lost look leaves it unknown whether the member hid their name here before. The byline then
  // falls back on whether hiding is allowed, which ticks the box.
  later.source.newest.mockResolvedValueOnce(lostReply)
  await later.type('再说', { comment: comment(2) })
  await expect.poll(() => later.nameless.value).toBe(true)
  await later.send()
  expect(later.source.send.mock.lastCall?.[0]).toMatchObject({ is_nameless: 1 })
})

test('where a card has not told whether names can be hidden, the post is asked first', async () => {
  const { type, send, source } = open({ nameless_id: 4 })
  // The post as shown lacks is_support_reply_nameless, so hiding seems impossible until this
  // answer is written into it during signing.
  source.post.mockResolvedValue(okReply({ is_del_thread: 1, is_support_reply_nameless: 1 }))
  await type('你好')
  await send()
  expect(source.send.mock.lastCall?.[0]).toMatchObject({ is_nameless: 1 })
})

test('each answer has a draft, which stays until the comment is taken', async () => {
  const { type, write, send, close, draft, source, sent } = open()
  await type('给帖子')
  await type('给评论', { comment: comment(2) })
  close()
  await write()
  expect(draft.value?.value).toBe('给帖子')
  source.send.mockResolvedValueOnce(refused)
  await send()
  expect([draft.value?.value, sent.mock.calls.length]).toEqual(['给帖子', 0])
  nextTap()
  await Promise.all([send(), send()])
  // Two calls in all: the refused one and one for the double tap. The draft goes only with the
  // accepted comment, and sent is called once.
  expect([draft.value, sent.mock.calls.length, source.send.mock.calls.length]).toEqual([undefined, 1, 2])

  const later = open()
  await later.write()
  expect(later.draft.value?.value).toBe('')
  await later.write({ comment: comment(2) })
  // The text for comment 2 was never sent, so a new writer still finds it, while the draft for the
  // post is empty.
  expect(later.draft.value?.value).toBe('给评论')
})

test.each([
  ['got lost', lostReply],
  ['was for a second one', noReply('页面已过期')],
])('a comment whose answer %s is not sent twice, and an older one never passes for it', async (_, answer) => {
  const { type, send, draft, source } = open()
  // The member has written the same before.
  const own = { user: { uid: 7, nickname: '我', avatar: '' }, contentText: '在地铁里' }
  const older = okReply([{ ...comment(8), ...own }])
  // The two lost looks leave the past unknown, so the first send stops before source.send; that is
  // the 0 in the loop below. The next two do call it, as the newest comments show just the older
  // comment 8, which must not pass for the new one.
  for (let lost = 0; lost < 2; lost++) source.newest.mockResolvedValueOnce(lostReply)
  source.newest.mockResolvedValue(older)
  await type('在地铁里')
  source.send.mockResolvedValue(answer)
  for (const calls of [0, 1, 2]) {
    await send()
    expect([draft.value?.value, source.send.mock.calls.length]).toEqual(['在地铁里', calls])
    nextTap()
  }
  const stored = { ...comment(9), ...own }
  // Also when the app was started anew meanwhile.
  const later = open()
  later.source.newest.mockResolvedValue(okReply([stored]))
  await later.write()
  await later.send()
  expect(later.source.send).not.toHaveBeenCalled()
  // Comment 9 has the same author and text but wasn't there before, so it is taken as the one that
  // was sent: the draft is cleared and sent gets it without another call.
  expect([later.draft.value, later.sent.mock.lastCall]).toEqual([undefined, [{}, stored]])
})
