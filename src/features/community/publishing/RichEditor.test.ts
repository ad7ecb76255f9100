/*
 * Runs the rich editor in a real browser, acts on it by clicks, keys and its exposed methods, and
 * reads the outcome from the body it writes back. The picture tests also go through
 * `bodyPictures`, a map shared by the whole module and keyed by local address, so each of them
 * makes an address of its own. Uploads meet the test site, where `tellSite` sets the fault that a
 * test needs before the picture is sent. The last cases check how the length of a body is counted.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { reactive } from 'vue'
import { localAddress } from '@/kit/files'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import { bodyText } from './bodyText'
import { sendBodyPicture, unsentPicture } from './bodyPictures'
import RichEditor from './RichEditor.vue'

/**
 * The editor gets a reactive object and writes into its `content`, so tests read results from
 * `writing`. `field` is the mounted component with its exposed methods and `marks`; `box` is a
 * locator, looked up anew at each use.
 */
function edit(content: string) {
  const writing = reactive({ content })
  const field = mount(RichEditor, { modelValue: writing })
  return { writing, field, box: page.getByRole('textbox') }
}

test('an edit keeps what the toolbar lacks, and lets nothing run; looking changes nothing', async () => {
  // Each string must come back letter for letter, so empty attributes are written as the browser
  // serialises them, such as `controls=""`. The players pass through the editor as pictures that
  // carry their markup in `data-player`.
  const kept = [
    '<table><tbody><tr><td colspan="2">九点</td></tr></tbody></table>',
    '<video src="/a.mp4" poster="/a.png" controls=""></video>',
    '<iframe src="https://video.example/1" allowfullscreen=""></iframe>',
    '<figcaption>老城墙</figcaption>',
  ]
  const stored = `<h2>散步</h2>${kept.join('')}<img src="x" onerror="window.ran = 1"><script>window.ran = 1</script><a href="javascript:ran=1">去</a><p>完</p>`
  const { writing, box } = edit(stored)
  // There is nothing to poll for when no change is expected, so this gives the broken image and
  // any unasked update time to act.
  await new Promise(done => setTimeout(done, 50))
  expect(writing.content).toBe(stored)

  await box.getByText('完').click()
  await userEvent.keyboard('{End}了')
  expect(writing.content).toContain('<h2>散步</h2>')
  for (const html of kept) expect(writing.content).toContain(html)
  expect(writing.content).toContain('完了')
  // `script` also matches the `javascript:` address of the link, so this covers the element, the
  // handler and the link at once.
  expect(writing.content).not.toMatch(/script|onerror/)
  expect('ran' in window).toBe(false)
})

test('formats are read at the cursor, so that one tap turns them off', async () => {
  const { writing, field, box } = edit(
    '<p><strong>粗</strong></p><p><span style="font-size: 22px; color: rgb(210, 73, 53)">大</span></p><ol><li>列</li></ol>',
  )
  await box.getByText('大').click()
  await expect
    .poll(() => field.marks)
    .toMatchObject({ bold: false, size: 'big', color: 'rgb(210, 73, 53)', list: undefined })
  // The one stored span holds both size and colour. `toEditable` moves the colour into an inner
  // span, so taking away the element with the 22px must leave rgb(210, 73, 53) in place.
  field.setSize('normal')
  await expect.poll(() => writing.content).not.toContain('22px')
  expect(writing.content).toContain('rgb(210, 73, 53)')

  // A larger root font must not make unstyled text count as big. The style sits on the page
  // itself, outside the editor, so it is taken off again below.
  document.documentElement.style.fontSize = '18px'
  await box.getByText('列').click()
  await expect.poll(() => field.marks).toMatchObject({ size: 'normal', list: 'order' })
  document.documentElement.style.fontSize = ''
  await box.getByText('粗').click()
  await expect.poll(() => field.marks).toMatchObject({ bold: true, list: undefined })
  field.toggle('bold')
  await userEvent.keyboard('细')
  // The stored `strong` is written back as `b`, and what is typed after the toggle stands outside
  // it.
  expect(writing.content).toMatch(/<b>粗<\/b>细/)
})

test('after a heading the next line is text again', async () => {
  const { writing, field, box } = edit('<p>一</p>')
  await box.click()
  field.setSize('big')
  await userEvent.keyboard('{End}章{Enter}从前{Enter}有人')
  await expect.poll(() => writing.content).toContain('有人')
  // Parsing the body lets each line be judged alone. Only 一章 may carry a size; the second Enter
  // shows that it doesn't come back later.
  const lines = [...new DOMParser().parseFromString(writing.content, 'text/html').querySelectorAll('p')]
  expect(lines.map(line => [line.textContent, line.innerHTML.includes('font-size')])).toEqual([
    ['一章', true],
    ['从前', false],
    ['有人', false],
  ])
})

test('an emptied body is none', async () => {
  const { writing, box } = edit('<p>旧</p>')
  await box.click()
  await userEvent.keyboard('{End}{Backspace}')
  expect(writing.content).toBe('')
})

test('pictures that did not arrive are sent again with one tap; until then the body waits for them', async () => {
  await logIn(1)
  const { writing, field } = edit('<p>图</p>')
  const local = localAddress(new File(['...'], '一 图.png', { type: 'image/png' }))
  await tellSite('fault', { path: 'vyapi/common/uploadPicture', status: 500 })
  field.insertPicture(local, true)
  // A status of 500 marks the picture as failed but not refused, so it stays in the body and
  // blocks it until the retry replaces its `blob:` address.
  await sendBodyPicture(local)
  expect(unsentPicture(writing.content)).toBe('图片上传失败，请重试或删除')
  await tellSite('fault', { path: 'vyapi/common/uploadPicture' })
  await page.getByRole('button', { name: '图片上传失败，点击重试' }).click()
  await expect.poll(() => unsentPicture(writing.content)).toBeUndefined()
  expect(writing.content).toMatch(/<img src="http/)
})

test('a picture that is refused leaves the body, which can be sent without it', async () => {
  await logIn(1)
  const { writing, field } = edit('<p>图</p>')
  const local = localAddress(new File(['...'], '图.png', { type: 'image/png' }))
  // `refuse` makes `sendPicture` give false instead of nothing. The entry is then both failed and
  // refused, and refused wins: the picture is dropped, not offered again.
  await tellSite('fault', { path: 'vyapi/common/uploadPicture', refuse: '图片格式不支持', times: 1 })
  field.insertPicture(local, true)
  await sendBodyPicture(local)
  await told('图片格式不支持')
  expect(writing.content).not.toContain('<img')
  expect(page.getByRole('img').elements()).toHaveLength(0)
})

test('a picture that arrives while nobody edits is in the body all the same', async () => {
  await logIn(1)
  const local = localAddress(new File(['...'], '图.png', { type: 'image/png' }))
  // Not awaited on purpose: the call enters the address in `bodyPictures` before its first wait.
  // The editor mounted next finds it there as still on its way; an unknown address would be
  // removed as one of an earlier run.
  const sent = sendBodyPicture(local)
  const { writing } = edit(`<p>图</p><img src="${local}">`)
  expect(unsentPicture(writing.content)).toBe('图片正在上传中，请稍候...')
  await sent
  expect(writing.content).toMatch(/<img src="http/)
  expect(edit(`<img src="${local}">`).writing.content).toMatch(/<img src="http/)
})

// Emoji codes are letters in brackets, in either case, so [Kiss] and the line break count 0, while
// the digit keeps [1st] at 5. In the last one 𠮷 takes two UTF-16 units, and &, a and b one each:
// 5.
test.each([
  ['<p>[Kiss]</p>\n<p><br></p>', 0],
  ['[1st]', 5],
  ['𠮷&amp;a<b>b</b>', 5],
])('%s counts %i', (html, length) => expect(bodyText(html)).toHaveLength(length))
