/*
 * Feeds titlesOf loose JSON, a quoted string, plain lines and a misspelt key.
 */
import { expect, test } from 'vitest'
import { titlesOf } from './flows'

test.each([
  ['{title: ["甲", "乙",],}', ['甲', '乙']],
  ['"甲\\n\\n乙\\n丙"', ['甲', '乙', '丙']],
  ['甲\n乙', ['甲', '乙']],
  ['{"titel": "甲"}', []],
])('titles in %s', (answer, titles) => expect(titlesOf(answer)).toEqual(titles))
