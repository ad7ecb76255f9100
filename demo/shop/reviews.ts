/*
 * Supplies the reviews of goods: those written by members while the site runs, followed by
 * invented earlier ones. The invented ones are built anew on each call, but from the goods' id and
 * the index alone, so texts, scores and authors stay the same between calls. Counts and the
 * summary are then derived from that joint list through `withVerdict`.
 */
import type { ReviewRecord } from '@/api/records'
import { summaryOf, type Viewer } from '../members/people'
import { photo } from '../pictures'
import type { Goods } from '../seed/goods'
import { knownGoods } from '../seed/known'
import { authors } from '../seed/members'
import { perSite } from '../site'
import { seconds } from '../time'

const day = 86_400_000

const texts = [
  '收到了，比照片上还好看，包装也仔细。',
  '用了两个星期再来说：做工扎实，细节都照顾到了。\n唯一的小遗憾是颜色比想象中深一点。',
  '送给妈妈的，她很喜欢，天天在用。',
  '中规中矩，这个价格还可以。',
  '有一处磕碰，联系客服以后当天就补寄了。',
  '第二次买了，这次是替同事带的。',
]
/**
 * The score for the text at the same index; both lists must keep the same length and order.
 */
const scores = [5, 5, 5, 3, 4, 5]

/** The number of reviews of goods. */
const countOf = ({ id }: Goods) => {
  // These goods show how a page looks without any reviews.
  if (id === knownGoods.bare) return 0
  // Ordinary goods have 3 to 11 reviews: id 20 gives 3 + 2 = 5.
  return id === knownGoods.choices ? 45 : 3 + (id % 9)
}

/** The reviews written since the first day, the newest first, by "goods 1" or "course 1". */
export const writtenReviews = perSite(() => new Map<string, ReviewRecord[]>())

/** The reviews of goods, the newest first. */
export function reviewsOf({ site }: Viewer, item: Goods): ReviewRecord[] {
  const written = writtenReviews(site).get(`goods ${item.id}`) ?? []
  const earlier = Array.from({ length: countOf(item) }, (_, index) => {
    // The steps of 7 and 3 spread the authors, so neighbouring goods and reviews start with
    // different people. If the member isn't found, the review has uid 0 and no name.
    const author = site.member(authors[(item.id * 7 + index * 3) % authors.length]?.uid)
    const place = (item.id + index) % texts.length
    // The ids stay apart between goods as long as none has more than a thousand reviews. Every
    // fourth review has pictures: three at index 0, seven at index 4.
    return {
      id: item.id * 1000 + index,
      ...(author && {
        uid: author.uid,
        nickname: author.nickname,
        avatar: summaryOf({ site }, author).avatar,
        icon: summaryOf({ site }, author).grade?.icon,
        user_home: { region: author.region },
      }),
      uid: author?.uid ?? 0,
      product_score: scores[place] ?? 5,
      comment: texts[place],
      pics: Array.from({ length: index % 4 === 0 ? (index % 9) + 3 : 0 }, (_, number) =>
        photo(item.photo[0], 900, 900, item.photo[1] + number),
      ),
      add_time: seconds(Date.now() - (index + 1) * 2 * day),
      ...(place === 4 && { shop_reply: '给您添麻烦了，新的已经寄出。\n旧的不用退回，留着也好。' }),
    }
  })
  return [...written, ...earlier]
}

/** 1: good, 2: medium, 3: poor. */
const verdictOf = ({ product_score }: ReviewRecord) => {
  // 4 and 5 are good, 2 and 3 medium, 1 and below poor.
  const score = Number(product_score)
  return score > 3 ? 1 : score > 1 ? 2 : 3
}

/** 0: all. */
export const withVerdict = (reviews: ReviewRecord[], verdict: unknown) =>
  reviews.filter(review => !Number(verdict) || verdictOf(review) === Number(verdict))

export const reviewCounts = (reviews: ReviewRecord[]) => ({
  sum_count: reviews.length,
  good_count: withVerdict(reviews, 1).length,
  in_count: withVerdict(reviews, 2).length,
  poor_count: withVerdict(reviews, 3).length,
})

/** The summary of the reviews on a page of goods. */
export function reviewSummary(viewer: Viewer, item: Goods) {
  // With two good reviews out of three, `replyChance` is 67. Without reviews it is 0, as the
  // length stops the division, and `reply` is undefined.
  const reviews = reviewsOf(viewer, item)
  return {
    reply: reviews[0],
    replyCount: reviews.length,
    replyChance: reviews.length && Math.round((withVerdict(reviews, 1).length / reviews.length) * 100),
  }
}
