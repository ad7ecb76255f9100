import { expect, test } from 'vitest'
import { takeTopic } from './typedTopic'

test.each([
  ['去吃#早餐#了', '早餐', '去吃了'],
  ['＃早餐＃', '早餐', ''],
  ['#早餐＃和#夜宵#', '早餐', '和#夜宵#'],
  ['C# 和 F#', undefined, undefined],
  ['C#和F#', undefined, undefined],
  ['会C#和F#，#求职#', '求职', '会C#和F#，'],
  ['第#1', undefined, undefined],
  ['##', undefined, undefined],
  ['#\n#', undefined, undefined],
])('%j names the topic %s', (typed, title, text) => {
  const found = takeTopic(typed)
  expect([found?.title, found?.text]).toEqual([title, text])
})
