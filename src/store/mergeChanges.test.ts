import { expect, test } from 'vitest'
import { mergeChanges } from './mergeChanges'

interface Circle {
  access: string
  rules?: string
  tags?: string[]
}
const first: Circle = { access: '0', rules: '不迟到', tags: ['跑步'] }

test.each<[string, Partial<Circle>, Circle, Partial<Circle>, Circle, string[]]>([
  [
    'nothing',
    first,
    { access: '2', rules: '带水', tags: [] },
    first,
    { access: '2', rules: '带水', tags: [] },
    [],
  ],
  [
    'a field',
    first,
    { ...first, access: '2' },
    { ...first, rules: '带水' },
    { ...first, access: '2', rules: '带水' },
    [],
  ],
  ['the same', first, { ...first, access: '2' }, { ...first, access: '2' }, { ...first, access: '2' }, []],
  [
    'another way',
    first,
    { ...first, access: '2' },
    { ...first, access: '1' },
    { ...first, access: '1' },
    ['access'],
  ],
  [
    'a list',
    first,
    { ...first, access: '2' },
    { ...first, tags: ['夜跑'] },
    { ...first, access: '2', tags: ['夜跑'] },
    [],
  ],
  [
    'a picture, a blank and nothing else, where sites rewrite what they are sent',
    { access: 'a.jpg?sign=1', rules: '不迟到', tags: ['Q&A '] },
    { access: 'a.jpg?sign=2', rules: '不迟到', tags: ['Q&amp;A'] },
    { access: 'b.jpg', rules: '不 迟到', tags: ['Q&A '] },
    { access: 'b.jpg', rules: '不 迟到', tags: ['Q&amp;A'] },
    [],
  ],
  // The phone keeps no fields without a value.
  ['a field away', first, first, { access: '0', tags: ['跑步'] }, { ...first, rules: undefined }, []],
  ['who knows what', {}, { ...first, access: '2' }, { access: '0' }, { ...first, access: '0' }, []],
])('a member has changed %s', (_, first, record, own, form, clashes) => {
  const merged = mergeChanges(record, { first }, own)
  expect([merged.form, merged.clashes]).toEqual([form, clashes])
  // Opened once more, it is as it was.
  const again = mergeChanges(record, { first: merged.beginning }, merged.form)
  expect([again.form, again.clashes]).toEqual([form, clashes])
})

test.each<[string, string, string, string[]]>([
  ['has arrived', '0', '2', []],
  ['has not arrived', '0', '0', []],
  ['was changed elsewhere since', '0', '1', ['access']],
  ['has arrived, and is wanted', '2', '2', []],
])('what was sent and %s: the member’s last word counts', (_, access, now, clashes) => {
  const merged = mergeChanges({ access: now }, { first: { access: '0' }, sent: { access: '2' } }, { access })
  expect([merged.form, merged.clashes]).toEqual([{ access }, clashes])
})

test('what has arrived is the record’s again: later changes elsewhere are neither asked about nor taken back', () => {
  let known: Parameters<typeof mergeChanges<Circle>>[1] = { first: { access: '0' }, sent: { access: '2' } }
  let own: Circle = { access: '2' }
  for (const access of ['2', '1', '2', '0']) {
    const { form, beginning, sent, clashes } = mergeChanges({ access }, known, own)
    expect([form, clashes]).toEqual([{ access }, []])
    known = { first: beginning, sent }
    own = form
  }
})
