/*
 * Draws texts through the rich text component into the live page and examines the elements that
 * come out, since computed styles and handlers that have run don't show in a string. Hostile
 * markup must neither run nor leave its place, typed angle brackets must stay readable, and known
 * emoji codes must become pictures. Most tests go through `draw`, which waits for the cleaner;
 * what it mounts stays in the page for the tests that follow.
 */
import { createApp, h } from 'vue'
import { expect, test, vi } from 'vitest'
import { baseUrl } from '@/api/settings'
import { fluentEmojis } from './emoji'
import PlainText from './PlainText.vue'
import { decodeEntities } from './richHtml'
import RichText from './RichText.vue'

/**
 * `vi.mock` is moved above the imports, so the stub has to be hoisted too, or the factory could
 * reach it before it is set.
 */
const viewer = vi.hoisted(() => vi.fn())
vi.mock('@/kit/previewImages', () => ({ previewImages: viewer }))

/**
 * The place is attached to the body because computed styles and `innerText` depend on layout.
 * `richHtml` gives an empty string until the cleaner has loaded, hence the polling; an empty text
 * would never get any content, so it isn't waited for.
 */
async function draw(text: string, props: object = {}) {
  const place = document.body.appendChild(document.createElement('div'))
  createApp(() => h(RichText, { text, ...props })).mount(place)
  const find = () => place.querySelector<HTMLElement>('.kyv-rich-text')
  if (text) await expect.poll(() => find()?.innerHTML).toBeTruthy()
  const root = find()
  if (!root) throw new Error('nothing drawn')
  return root
}

/**
 * `parent` also catches a script that runs inside a frame. Without blanks or quotes the code fits
 * an attribute that has no quotes around it.
 */
const run = 'parent.hacked=1,window.hacked=1'

// Each row has to leave something to draw, or `draw` would wait until its poll times out.
test.each([
  `<script>${run}</script>x`,
  `<img src=x onerror="${run}">`,
  `<img src="x" onerror=${run} //`,
  `<svg onload="${run}"><a xlink:href="javascript:${run}">x</a></svg>x`,
  `<a href="javascript:${run}">x</a>`,
  `<a href=" java&#x09;script:${run}">x</a>`,
  `<a href="data:text/html,<script>${run}</script>">x</a>`,
  `<img src="data:image/svg+xml,<svg onload='${run}'/>">x`,
  `<iframe src="https://elsewhere.cn" srcdoc="<script>${run}</script>"></iframe>x`,
  `<form action="https://elsewhere.cn"><input name="password"><button>登录</button></form>`,
  `<style>* { position: fixed }</style>x`,
  `<link rel="stylesheet" href="https://elsewhere.cn/a.css"><base href="https://elsewhere.cn">x`,
  `<div style="position:fixed;inset:0;z-index:99999;background:url(https://elsewhere.cn/seen)">x</div>`,
  `<p style="margin-top:-900px;transform:scale(90);font-size:900px;text-indent:-900px">x</p>`,
  // One value that isn't closed swallows the beginning of the next.
  `<p style='background-color:var(--a,");position:fixed;inset:0;z-index:99999;");color:var(--b,"'>x</p>`,
  `<div class="mask" id="app" data-v-1>x</div>`,
  `x<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=x onerror=${run}&gt;">`,
  // Markup that shows only after emoji have been put in or decoded.
  `<img alt="> [Kiss] onerror=${run} x=" src=x>`,
  `[[emjoin:${encodeURIComponent(`<img src=x onerror="${run}">`)}]]`,
  `&lt;img src=x onerror="${run}"&gt;`,
])('%s does nothing but show', async text => {
  const root = await draw(text)
  // A picture that fails to load calls its handler later, so a check right away would miss it.
  await new Promise(resolve => setTimeout(resolve, 20))
  expect('hacked' in window).toBe(false)
  expect(root.querySelector('script, style, link, base, iframe, svg, math, form, input')).toBeNull()
  for (const element of root.querySelectorAll<HTMLElement>('*')) {
    const names = element.getAttributeNames()
    expect(names.filter(name => /^(on|data-|id$|name$)/.test(name))).toEqual([])
    expect(element.className).toMatch(/^(kyv-tiny)?$/)
    // A missing attribute passes. One that is there must begin with http or https, or hold no
    // colon and thus no other scheme.
    for (const name of ['href', 'src'])
      expect(element.getAttribute(name) ?? 'https:').toMatch(/^(https?:|[^:]*$)/)
    const { position, transform, marginTop, backgroundImage, fontSize, textIndent } =
      getComputedStyle(element)
    expect({ position, transform, backgroundImage }).toEqual({
      position: 'static',
      transform: 'none',
      backgroundImage: 'none',
    })
    expect(Math.min(parseFloat(marginTop), parseFloat(textIndent))).toBeGreaterThanOrEqual(0)
    // `cleanStyle` cuts 900px to 32 and writes 2rem, which is 32px where the root's size is 16px.
    expect(parseFloat(fontSize)).toBeLessThanOrEqual(36)
  }
})

// In the fourth row the closed i element marks the text as HTML, yet "b and c" has no equals sign
// and String is no known element, so both stay as typed. In the eighth nothing marks it as HTML,
// and only the br counts as a tag.
test.each([
  ['1 < 2 && a<b, 你好', '1 < 2 && a<b, 你好'],
  ['a &lt;b&gt; c', 'a <b> c'],
  ['如果a<b并且c>d就对了', '如果a<b并且c>d就对了'],
  ['a<b and c>d, List<String>，<i>斜</i>', 'a<b and c>d, List<String>，斜'],
  ['用 <div> 还是 <span>？\n<!-- 这样 -->', '用 <div> 还是 <span>？\n<!-- 这样 -->'],
  ['用 <div> 和 </div> 包起来', '用 <div> 和 </div> 包起来'],
  ['<p>第一段 </p>', '第一段'],
  ['<div></div> 怎么<br>居中', '<div></div> 怎么\n居中'],
  ['<p>用 &lt;div&gt;</p>', '用 <div>'],
  ['前<o:p></o:p><svg width="1"><path d="M0 0"/></svg>后', '前后'],
  ['<p><strong style="color: red; font-size: 20px">粗</strong>体</p>', '粗体'],
  ['100% [[emjoim:%F0%9F%98%80]] [[emjoin:%E0%]]', '100% 😀 [[emjoin:%E0%]]'],
  ['第一行\n  第二行', '第一行\n  第二行'],
])('%j reads %j', async (text, shown) => {
  expect((await draw(text)).innerText).toBe(shown)
})

// With no bare tag in the text all entities are decoded. The second row has one, so only the last
// two of the list are, and the encoded div stays something to read.
test.each([
  ['&lt;p&gt;第一段&lt;/p&gt;', '<p>第一段</p>'],
  ['<p>用&nbsp;&lt;div&gt;</p>', '<p>用 &lt;div&gt;</p>'],
])('markup may come encoded, but not beside other markup: %s', (text, decoded) =>
  expect(decodeEntities(text)).toBe(decoded),
)

test('knows emoji codes letter for letter', async () => {
  // The code in the title stays unreplaced because `parseEmotion` matches a whole tag first. Of
  // the doubled brackets only the inner pair belongs to the code, so an empty pair remains.
  const root = await draw('[Kiss][kiss][Nothing][[Cry]]<b title="[Bomb]">[Kiss]</b>')
  expect([...root.querySelectorAll('img')].map(image => image.alt)).toEqual(['[Kiss]', '[Cry]', '[Kiss]'])
  expect(root.innerText).toBe('[kiss][Nothing][]')
  expect(Object.keys(fluentEmojis)).toHaveLength(49)
})

test('a line shows and loads no pictures and films, only emoji', async () => {
  const film = '<video src="https://elsewhere.cn/a.mp4" poster="https://elsewhere.cn/seen"></video>'
  const root = await draw(`<img src="https://elsewhere.cn/seen">${film}看[Kiss]`, { brief: true })
  expect([...root.children].map(child => child.getAttribute('alt'))).toEqual(['[Kiss]'])
})

test('a text that somebody has typed shows letter for letter', () => {
  const place = document.createElement('div')
  const text = '<img src="https://elsewhere.cn/seen"> &lt;b&gt;\n[Kiss][kiss]'
  createApp(() => h(PlainText, { text })).mount(place)
  expect(place.textContent).toBe('<img src="https://elsewhere.cn/seen"> &lt;b&gt;\n[kiss]')
  expect([...place.querySelectorAll('img')].map(image => image.alt)).toEqual(['[Kiss]'])
})

test('a tap on a picture opens all of them, emoji in their moving form', async () => {
  const root = await draw(`<p>[Kiss]<img src="/uploads/a.jpg"><a href="./b?x=1"><img src="c.jpg">d</a></p>`)
  // The second picture has index 1. The one inside the link counts too, and the emoji comes first.
  root.querySelectorAll('img')[1].click()
  expect(viewer).toHaveBeenLastCalledWith(
    [
      `${baseUrl}public/static/emoji/emoji/Face%20Blowing%20a%20Kiss.png`,
      `${baseUrl}uploads/a.jpg`,
      `${baseUrl}c.jpg`,
    ],
    1,
  )
})

test('no text can hold up the page', async () => {
  const time = async (...parts: string[]) => {
    const start = performance.now()
    // `repeat` drops the fraction, so each text has just under or exactly 200,000 characters,
    // whatever the length of its part.
    for (const part of parts) await draw(part.repeat(200_000 / part.length))
    return performance.now() - start
  }
  // However fast the machine is: tags and emojis that are whole take many times longer, unless something is searched
  // again and again.
  const harmless = await time('<b>[Kiss]</b>')
  // Three texts of openings that never close must together take less time than one of whole tags.
  // If each opening were searched to the text's end, the time would grow with the square of the
  // length.
  expect(await time('<a', '[[emjoin:', '[Kiss')).toBeLessThan(harmless)
})
