/*
 * Serves greeting cards and the wishes that friends write on them. The cards are one list for all
 * sites, with days worked out once at loading, while wishes are kept for each site in a map from
 * card id to list. Calls name their card by logId. A member has at most one wish on a card, so
 * writing again replaces the earlier words.
 */
import type { BlessCard } from '@/api/greetings'
import { type Call, loggedIn, ok, pageOf, type Paths, refuseInWords } from '../call'
import { summaryOf } from '../members/people'
import { photo } from '../pictures'
import { perSite } from '../site'
import { dateTime } from '../time'
import { forbidden } from '../community/writing'

/**
 * Keeps the first ten characters, the date without the time. Collecting wishes compares these
 * texts with `<`, which is right only while the year comes first, then month and day.
 */
const day = (ahead: number) => dateTime(Date.now() + ahead * 86_400_000).slice(0, 10)

/** The ordinary member's birthday is today; another one's was yesterday; an anniversary; a festival. */
const cards: (BlessCard & { id: number; uid: number })[] = [
  { id: 1, uid: 1, day: day(0), title: '生日快乐！', bless_id: 1, img: photo('flowers', 1200, 600, 3) },
  { id: 2, uid: 12, day: day(-1), title: '生日快乐！', bless_id: 1 },
  { id: 3, uid: 1, day: day(0), title: '入职三周年', bless_id: 2 },
  { id: 4, uid: 2, day: day(0), title: '新年快乐', img: photo('snow', 1200, 600, 4) },
].map(card => ({
  ...card,
  content: '<p>愿你眼里有光，心里有海。</p><p>新的一岁，继续好好吃饭，慢慢走路。</p>',
  tip: '澜汀社区 敬上',
}))

const texts = [
  '生日快乐，天天开心[ThumbsUp]',
  '愿你被世界温柔以待',
  '又长大一岁啦，继续可爱',
  '平安喜乐，万事胜意',
  '一起去爬山吧！',
]

/**
 * The card isn't named here, because it is the key under which the list is stored.
 */
interface Wish {
  id: number
  uid: number
  cover: string
  content: string
}
/**
 * Card 1 starts with 25 wishes by members 4 to 28. The five texts repeat: index 7 is member 11
 * with the text at index 2.
 */
const wishes = perSite(
  () =>
    new Map<number, Wish[]>([
      [
        1,
        Array.from({ length: 25 }, (_, index) => ({
          id: index + 1,
          uid: 4 + index,
          cover: '',
          content: texts[index % texts.length] ?? '',
        })),
      ],
    ]),
)

const cardOf = ({ fields }: Call) => cards.find(({ id }) => id === Number(fields.logId))
const noCard = refuseInWords('贺卡不存在')
/**
 * A new list is stored before it is handed out. Otherwise the first wish pushed onto a card
 * without any would be lost.
 */
const wishesOf = ({ site }: Call, id: number) => {
  const known = wishes(site).get(id) ?? []
  wishes(site).set(id, known)
  return known
}

const words: Record<number, string[] | undefined> = {
  1: ['祝您生日快乐，工作顺利！', '感谢您一直以来的指导，生日快乐！'],
  2: ['生日快乐，午饭我请！', '又和你做了一年同事，真好'],
}

/** Cards for somebody's day, and what friends write on them. */
export const greetings: Paths = {
  'vyapi/bless/info': call => {
    const card = cardOf(call)
    const owner = card && call.site.member(card.uid)
    if (!card || !owner) return noCard
    const { nickname, avatar } = summaryOf(call, owner)
    return ok({ ...card, user: { nickname, avatar_64: avatar, birth: '12月31日', joined: '2023年12月31日' } })
  },
  'vyapi/bless/collect_log': call => {
    const card = cardOf(call)
    if (!card) return noCard
    const all = wishesOf(call, card.id)
    return ok({
      total: all.length,
      list: pageOf(all, call.fields).map(({ uid, ...wish }) => {
        // A writer whom the site doesn't know gets a blank name and picture, so the wish stays in
        // the list and agrees with the total.
        const friend = call.site.member(uid)
        const { nickname, avatar } = friend ? summaryOf(call, friend) : { nickname: '', avatar: '' }
        return { ...wish, user: { nickname, avatar_64: avatar } }
      }),
    })
  },
  'vyapi/bless/collect_info': call => {
    const { uid } = loggedIn(call)
    const card = cardOf(call)
    // No card and no wish of one's own both give an empty text instead of a refusal.
    return ok((card && wishesOf(call, card.id).find(wish => wish.uid === uid)) ?? '')
  },
  'vyapi/bless/collect': call => {
    const { uid } = loggedIn(call)
    const card = cardOf(call)
    if (!card) return noCard
    // Yesterday's card is refused, while today's and later ones still take wishes.
    if (String(card.day) < day(0)) return refuseInWords('已过祝福收集时间')
    const content = String(call.fields.content ?? '')
    if (content.includes(forbidden)) return refuseInWords('内容包含违规词')
    const all = wishesOf(call, card.id)
    const wish = { cover: String(call.fields.cover ?? ''), content }
    const own = all.find(wish => wish.uid === uid)
    // The earlier wish keeps its id and its place in the list; only cover and content change.
    if (own) Object.assign(own, wish)
    else all.push({ id: call.site.newId(), uid, ...wish })
    return ok('')
  },
  'vyapi/bless/word_rand': ({ fields }) => {
    const known = words[Number(fields.to)] ?? []
    // The length is tested first, as a remainder by 0 would be NaN. With two texts, an even
    // millisecond picks the first and an odd one the second.
    return known.length ? ok({ content: known[Date.now() % known.length] }) : refuseInWords('暂无祝福语')
  },
}
