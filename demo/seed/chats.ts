import { photo, type Subject } from '../pictures'

export interface ChatMessage {
  id: number
  from: number
  to: number
  /** A text with emoji codes, or a picture's address. */
  content: string
  picture?: boolean
  /** Milliseconds since the epoch. */
  time: number
}

const minute = 60_000

/** Whom the ordinary member chats with. */
export const knownPartners = {
  /** 45 messages; the last own ones are one and ten minutes old. */
  long: 3,
  /** Has written something that isn't read yet. */
  unread: 5,
  /** Answers after a second. */
  answers: 6,
  /** Has blocked the member. */
  hasBlocked: 19,
  /** Is blocked by the member. */
  blocked: 33,
  /** Has left the site. */
  gone: 999,
} as const

const talk = [
  '周六去爬北高峰吗？',
  '去！几点出发？',
  '早上六点半，山脚停车场见',
  '有点早[Cry]',
  '早点上去能看到云海[Heart]',
  '那我定两个闹钟',
  '记得带登山杖，前几天下过雨',
  '我有一根，要不要帮你借一根',
  '不用，我带了两根[ThumbsUp]',
  '中午在山上吃还是下来吃？',
  '山上有家面馆，笋干面不错',
  '那就这么定了',
]
const pictures: Record<number, [Subject, number, number]> = {
  9: ['mountains', 1200, 800],
  22: ['noodles', 800, 1200],
  31: ['forest', 1200, 900],
  38: ['road', 720, 1560],
}

/** The messages from before the first day, the oldest first. */
export function seedChats(): ChatMessage[] {
  const own = 1
  const { long, unread, answers, hasBlocked, blocked, gone } = knownPartners
  const now = Date.now()
  const longTalk = Array.from({ length: 43 }, (_, index) => {
    const picture = pictures[index]
    return {
      by: index % 3 === 1 ? own : long,
      minutes: 4000 - index * 80,
      content: picture ? photo(...picture) : (talk[index % talk.length] ?? ''),
      picture: !!picture,
    }
  })
  const said: [partner: number, by: number, minutes: number, content: string, picture?: boolean][] = [
    ...longTalk.map(({ by, minutes, content, picture }): (typeof said)[number] => [
      long,
      by,
      minutes,
      content,
      picture,
    ]),
    [gone, gone, 9000, '你好，请问自行车还在吗？'],
    [hasBlocked, own, 7000, '香菜其实挺好吃的'],
    [blocked, blocked, 5000, '你行你上啊'],
    [answers, own, 2900, '大理现在冷吗？'],
    [answers, answers, 2890, '白天穿一件毛衣刚好，晚上要加外套'],
    [unread, own, 50, '你的吐司配方能分享一下吗'],
    [unread, unread, 40, '当然可以，高筋粉 500 克，水 330 克，其余的我晚点写给你'],
    [long, own, 10, '水和面包都装好了'],
    [long, own, 1, '我出门啦[Victory]'],
  ]
  return said
    .sort(([, , one], [, , other]) => other - one)
    .map(([partner, by, minutes, content, picture], index) => ({
      id: index + 1,
      from: by,
      to: by === own ? partner : own,
      content,
      picture,
      time: now - minutes * minute,
    }))
}
