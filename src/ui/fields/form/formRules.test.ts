/*
 * Checks the rules of a form with plain values, without drawing anything. Options are read from a
 * setting and ticked, typed amounts are cut down, and unfinished answers are matched with the
 * message they lead to. The items come from `item`, which makes an optional text item unless told
 * otherwise.
 */
import { expect, test } from 'vitest'
import { type FormAnswers, isTicked, optionsOf, formProblem, readDecimal, toggled } from './formRules'

const item = (field: string, form_type = 'text', required = '') => ({
  field,
  name: field,
  form_type,
  required,
})

test('options come from a text box: without its line ends and blank lines', () => {
  expect(optionsOf({ ...item('job'), setting: '教师\r\n 医生 \r\n\r\n' })).toEqual(['教师', '医生'])
  expect(optionsOf({ ...item('job'), setting: undefined })).toEqual([])
})

// Leading dots go first, so .5 becomes 5. After that the first dot counts and later ones are
// dropped: 1..2.3 splits into 1, nothing, 2 and 3, and reads 1.23.
test.each([
  ['12.345', '12.34'],
  ['.5', '5'],
  ['1..2.3', '1.23'],
  ['1a2', '12'],
  ['12.', '12.'],
  ['123456789012', '12345678901'],
])('an amount typed as %s reads %s', (typed, read) => expect(readDecimal(typed)).toBe(read))

test('ticked options stand in their order, also when a name holds the sign between them', () => {
  const options = ['写作', '线上|线下', '摄影']
  const answer = toggled(options, toggled(options, '摄影', '线上|线下'), '写作')
  expect(answer).toBe('写作|线上|线下|摄影')
  expect(toggled(options, answer, '线上|线下')).toBe('写作|摄影')
  expect(isTicked('', '写作')).toBe(false)
})

const sent = { filePath: 'x', src: { path: '/a.png' } }
test.each<[string, FormAnswers, string | undefined]>([
  ['the first empty one that is required', {}, '请填写姓名'],
  ['a picture that was taken out again', { name: 'a', paper: [] }, '请上传证件'],
  ['a wrong number, before all that is missing', { phone: '11812345678' }, '手机号码输入不正确'],
  [
    'a picture on its way',
    { name: 'a', paper: [{ filePath: 'x', progress: 3 }] },
    '图片正在上传中，请稍候...',
  ],
  ['a lost picture', { name: 'a', paper: [{ filePath: 'x', failed: true }] }, '图片上传失败，请重试或删除'],
  ['nothing, without a number that may be left out', { name: 'a', phone: '', paper: [sent] }, undefined],
])('a form is held back by %s', (_, answers, text) => {
  // The name stands before the phone, yet the wrong number is reported first: missing answers are
  // looked for only once no item has a wrong one.
  const items = [
    item('name', 'text', '请填写姓名'),
    item('phone', 'mobile'),
    item('paper', 'file', '请上传证件'),
  ]
  expect(formProblem(items, answers)?.text).toBe(text)
})
