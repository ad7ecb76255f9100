/*
 * Pins down how loosely sent and stored values are compared. `isAlike` forgives encoding, spacing,
 * line markup and file addresses but keeps other tags, `hasBecome` also ignores formatting, and
 * `hasSameWords` ignores every tag.
 */
import { expect, test } from 'vitest'
import { hasBecome, hasSameWords, isAlike } from './alike'

// Empty values, "0" and "[]" become undefined, which JSON leaves out, so a missing field equals
// them; true becomes "1" and "5.00" becomes "5".
test.each([
  ['一行\n另一行 ', '一行<br />\n另一行'],
  ['一行\n另一行', '<p>一行</p><p>另一行</p>'],
  ['一行\n另一行', '&lt;p&gt;一行&lt;/p&gt;&lt;p&gt;另一行&lt;/p&gt;'],
  ['"Q&A"几点 1<2', '&quot;Q&amp;A&quot;几点&nbsp;1&lt;2'],
  ['打 &lt; 出来', '打 &amp;lt; 出来'],
  ['logo.png?sign=1', 'logo.png?sign=2'],
  ['/public/member/头像.jpg', 'https://files.example.com/a/头像.jpg?sign=1&expires=2'],
  ['<img src="/a/1.png"> 好', '<img src="https://files.example.com/1.png?a=1&amp;b=2">好'],
  [[{ phone: '13811112222', detail: '一号楼 ' }], [{ phone: 13811112222, detail: '一号楼' }]],
  [undefined, ''],
  [
    { content_pay: false, pay_amount: '' },
    { content_pay: 0, pay_amount: '0', pay_type: null },
  ],
  [
    { content_pay: true, pay_amount: 5 },
    { content_pay: '1', pay_amount: '5.00' },
  ],
  [{ image: undefined }, { image: '[]' }],
])('%j is known again as %j', (sent, told) => expect(isAlike(sent, told)).toBe(true))

// A query counts unless it follows a file name, and an address in the midst of a sentence is not
// shortened, so the words before it still count.
test.each([
  ['一行', '另一行'],
  ['<b>一行</b>', '一行'],
  ['/public/1.png', '/public/2.png'],
  ['<img src="/a/1.png">', '<img src="/a/2.png">'],
  ['https://example.com/?id=1', 'https://example.com/?id=2'],
  ['第一段，见https://example.com/a.png', '第二段，见https://example.com/a.png'],
])('%j isn’t %j', (one, other) => expect(isAlike(one, other)).toBe(false))

// "<3" has no closing bracket of its own, so it stays as text.
test('words are known again without the markup that a site has put around them', () =>
  expect(hasSameWords('@小鹿 <3 你好', '<a data-uid="2">@小鹿</a> &lt;3 <b>你好</b>')).toBe(true))

// Each picture shrinks to its file name, as in "[1.png]", so other attributes don't matter but
// another file does.
test.each([
  [
    '<b>一</b>行<img src="/a/1.png">',
    '<p><strong>一</strong>行</p><img alt="" src="https://files.example.com/1.png">',
    true,
  ],
  ['一行<img src="/a/1.png">', '一行<img src="/a/2.png">', false],
  ['一行', '另一行', false],
])('what was sent as %j is there as %j: %s', (sent, told, isIt) => expect(hasBecome(sent, told)).toBe(isIt))
