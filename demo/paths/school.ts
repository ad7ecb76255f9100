/*
 * Runs the course shop: finding courses, reading lessons, talking about them and buying. Each
 * member's belongings hold the cart, the owned courses and the collected ones, while comments on
 * lessons live in a map for each site. A purchase goes in steps: a course enters the cart,
 * `cacheorder` confirms the chosen cart items under a key, `order` turns that key into an order,
 * and `fahuo` hands over the courses once it is paid. The cart is shared with goods, so the code
 * here keeps checking that an item has a `course`.
 */
import type { ReviewRecord } from '@/api/records'
import { belongingsOf, isMember } from '../members/belongings'
import { type Call, flag, loggedIn, ok, pageOf, type Paths, refuse, refuseInShop } from '../call'
import { cartLine } from '../shop/cart'
import { confirm, confirmation, makeOrder, orderNamed } from '../shop/cashier'
import { useCoupon } from '../shop/coupons'
import { courseById, courseDetail, giveCourse, ownsCourse, lessonRecord } from '../shop/courses'
import { linesOf } from '../shop/lines'
import { summaryOf } from '../members/people'
import { publicFile } from '../pictures'
import { reviewCounts, withVerdict, writtenReviews } from '../shop/reviews'
import {
  type Course,
  courseCategories,
  type CourseCategory,
  courseClasses,
  courseCover,
  courseRecord,
  courses,
  type Content,
} from '../seed/courses'
import { perSite } from '../site'
import { listedPrice, yuan } from '../sums'
import { seconds } from '../time'
import { forbidden, ids } from '../community/writing'

const own = (call: Call) => belongingsOf(call.site, loggedIn(call))
const day = 86_400_000

// Looking for courses

const cover = (subject: CourseCategory['subject']) =>
  publicFile(`upload/${subject}-1-300x300.jpg`).replace('site://', '')

/** The ids of a category and of all inside it. */
function idsIn(category: CourseCategory): number[] {
  return [category.id, ...(category.inside ?? []).flatMap(idsIn)]
}

function categoryRecord(category: CourseCategory): object {
  // Courses in nested categories are counted too, so one in a child category adds to the count of
  // the child and of each parent above it.
  const inside = idsIn(category)
  return {
    id: category.id,
    cate_name: category.name,
    pic: `/${cover(category.subject)}`,
    product_count: courses.filter(course => inside.includes(course.category)).length,
    child: category.inside?.map(categoryRecord) ?? [],
  }
}
/**
 * Flattens the tree, so that a nested category can be found by its id.
 */
const allCategories = (categories: CourseCategory[]): CourseCategory[] =>
  categories.flatMap(category => [category, ...allCategories(category.inside ?? [])])

function search({ fields }: Call) {
  // An id that matches no category leaves `inside` undefined, and the search then covers all
  // categories.
  const wanted = allCategories(courseCategories).find(({ id }) => id === Number(fields.category_id))
  const inside = wanted && idsIn(wanted)
  // The type field is one higher than the course's own: 1 asks for type 0, the columns, while 0 or
  // nothing asks for any type.
  const found = courses.filter(
    ({ name, category, type }) =>
      name.includes(String(fields.keyword ?? '').trim()) &&
      (!inside || inside.includes(category)) &&
      (!Number(fields.type) || type === Number(fields.type) - 1),
  )
  const by: Record<string, (one: Course, other: Course) => number> = {
    'price desc': (one, other) => listedPrice(other) - listedPrice(one),
    'price asc': (one, other) => listedPrice(one) - listedPrice(other),
    'sales desc': (one, other) => other.sold - one.sold,
  }
  // An order other than the three above finds no comparison and keeps the courses as they are
  // listed.
  const order = by[String(fields.order)]
  const all = order ? [...found].sort(order) : found
  return ok(pageOf(all, fields, 10).map(courseRecord), { count: all.length })
}

function column(call: Call) {
  const course = courseById(call.fields.id)
  // Type 0 is a column, so any other type is refused here, as a missing course is.
  if (!course || course.type) return refuseInShop('专栏不存在')
  const isBackwards = String(call.fields.order).startsWith('sort desc')
  // Copied first because `sort` works in place and would reorder the lessons of the shared course.
  const list = [...course.lessons]
    .sort((one, other) => (one.sort - other.sort) * (isBackwards ? -1 : 1))
    .map(lesson => ({ ...lessonRecord(lesson), is_trial: flag(lesson.isTrial) }))
  return ok({ ...courseDetail(call, course), list })
}

// Reading

const contentRecord = (call: Call, course: Course, name: string, { text, media, isCloud }: Content) => {
  // Media in the cloud fills `media_url` and other media fills `info`; the one that doesn't apply
  // is empty. If the author can't be found, the `author` field is left out.
  const author = call.site.member(course.by)
  const summary = author && summaryOf(call, author)
  return {
    name,
    content: text,
    info: media && !isCloud ? `/public/${media}` : '',
    media_url: media && isCloud ? publicFile(media) : '',
    img: courseCover(course, 720),
    image: courseCover(course, 720),
    video_cover: courseCover(course, 1125),
    is_read: 1,
    ...(summary && {
      author: { avatar: summary.avatar, nickname: summary.nickname, signature: summary.signature },
    }),
  }
}

const locked = refuse('您还没有订阅该内容，请先订阅！')
function lesson(call: Call) {
  const { id, pid } = call.fields
  // For a lesson, `pid` names the course and `id` the lesson. Without `pid`, `id` is the course
  // itself, which is how single items are asked for.
  const course = courseById(pid ?? id)
  if (!course) return refuse('内容不存在')
  const owns = ownsCourse(call, course)
  // Some sites send single items to everybody, and the app decides who may read them.
  if (course.content)
    return ok({ ...contentRecord(call, course, course.name, course.content), type: course.content.type })
  const lesson = course.lessons.find(lesson => lesson.id === Number(id))
  if (!lesson) return refuse('内容不存在')
  // Tests `call.member` rather than using `own`, which requires a login, because trial lessons may
  // be read without one. The reading time is kept just for courses the member has, and `bought`
  // can sort by it.
  const item = call.member && belongingsOf(call.site, call.member).courses.get(course.id)
  if (item) item.read = Date.now()
  return owns || lesson.isTrial ? ok(contentRecord(call, course, lesson.name, lesson)) : locked
}

/**
 * A comment on a lesson. Its id is the lesson's id times 100 plus a running number, `time` is in
 * milliseconds, and `likedBy` holds uids.
 */
interface Talk {
  id: number
  by: number
  text: string
  time: number
  likedBy: Set<number>
}
const words = [
  '听完当天就去试了，真的有用。',
  '讲得很细，适合慢慢看。',
  '期待下一讲！',
  '第三段可以再展开一点。',
]
const talks = perSite(() => new Map<number, Talk[]>())
function talkAbout({ site }: Pick<Call, 'site'>, lesson: number) {
  // The first request for a lesson makes up its comments, with the remainder by 3 choosing 0, 8 or
  // 23. Lesson 301 leaves 1, so it gets eight, with ids 30100 to 30107, each two and a half hours
  // older than the one before.
  const known =
    talks(site).get(lesson) ??
    Array.from({ length: [0, 8, 23][lesson % 3] ?? 0 }, (_, index) => ({
      id: lesson * 100 + index,
      by: 4 + ((lesson + index) % 20),
      text: words[index % words.length] ?? '',
      time: Date.now() - (index + 1) * 9e6,
      likedBy: new Set(Array.from({ length: index % 4 }, (_, fan) => fan + 10)),
    }))
  // Stored so that likes, new comments and times last between calls instead of being made afresh.
  talks(site).set(lesson, known)
  return known
}

function talkRecord(call: Call, { id, by, text, time, likedBy }: Talk) {
  const writer = call.site.member(by)
  // `zan` drops out for an id such as 30100: its remainder is 0, and spreading 0 adds no field.
  return {
    id,
    uid: by,
    nickname: writer?.nickname,
    avatar: writer && summaryOf(call, writer).avatar,
    comment: text,
    add_time: seconds(time),
    is_zan: likedBy.size,
    // The first comment doesn't tell whether the reader has liked it.
    ...(id % 100 && { zan: flag(call.member && likedBy.has(call.member.uid)) }),
    user_home: { region: writer?.region },
  }
}

// Buying

function putInCart(call: Call, id: unknown, isNow?: true) {
  const { cart } = own(call)
  // A course is in the cart once at most; asking again returns the id of the item already there.
  const known = cart.find(({ course }) => course === Number(id))
  if (known) {
    // The mark for buying at once survives only if both the old item and this request have it.
    // Putting such a course on the shelf clears the mark and makes it visible there, while buying
    // a shelved course at once leaves it on the shelf.
    known.isNow &&= isNow
    return known.id
  }
  const item = { id: call.site.newId(), course: Number(id), pieces: 1, isNow }
  cart.push(item)
  return item.id
}

/** Puts a course on the shelf, to be bought. */
export function shelve(call: Call) {
  const course = courseById(call.fields.productId)
  if (!course) return refuseInShop('课程不存在')
  if (ownsCourse(call, course)) return refuseInShop('您已订阅该课程')
  const id = putInCart(call, course.id)
  return ok({ cartId: id })
}

const chosen = (call: Call, given: unknown) => {
  // Ids that aren't course items in the caller's own cart are silently dropped. `order` compares
  // the counts to notice this.
  const wanted = ids(given)
  return own(call).cart.filter(({ id, course }) => course && wanted.includes(id))
}

/** The price for this member. */
const priceFor = (call: Call, { price, forMembers }: Course) => (isMember(own(call)) && forMembers) || price

/**
 * `full` adds up ordinary prices and `due` what this member pays. A course at 99 with a member
 * price of 79 gives 99 and 79 for a member, and 99 twice for others. A member price of 0 or none
 * falls back to the ordinary one.
 */
function priced(call: Call, items: ReturnType<typeof chosen>) {
  const bought = items.flatMap(({ course }) => courseById(course) ?? [])
  const full = bought.reduce((sum, { price }) => sum + price, 0)
  const due = bought.reduce((sum, course) => sum + priceFor(call, course), 0)
  return { bought, full, due }
}

function order(call: Call) {
  const confirmed = confirmation(call)
  // A confirmation of `courses 12,15` yields "12,15", the ids of cart items. One made for anything
  // else yields an empty string and is refused as expired.
  const [, what = ''] = /^courses (.*)$/.exec(confirmed?.what ?? '') ?? []
  if (!confirmed || !what) return refuseInShop('订单已失效，请重新下单')
  const made = (id: string) => ({
    code: 200,
    msg: '订单创建成功',
    data: { result: { orderId: id, midkey: id } },
  })
  // Sending the same key again returns the order already made. This has to come before the cart is
  // looked at, because the first call took the items out of it.
  const known = orderNamed(call, confirmed.key, 'school')
  if (known) return made(known.id)
  const items = chosen(call, what)
  // Fewer items than ids means something has left the cart since confirmation, so the whole order
  // is refused rather than made smaller.
  if (items.length < ids(what).length) return refuseInShop('这些课程已经下单或移出了书架')
  const { bought, due } = priced(call, items)
  const [first] = bought
  if (!first) return refuseInShop('课程已下架')
  // Reached after the last refusal, so an order that can't be made doesn't get as far as the
  // coupon.
  const coupon = useCoupon(call, 'school', call.fields.couponId, due)
  // Rounded to two decimals and kept from going below zero: a coupon worth 100 on a due of 79
  // gives 0, not -21. `coupon_price` is then 79, the part really saved.
  const price = Math.max(0, Math.round((due - (coupon?.worth ?? 0)) * 100) / 100)
  // The title and the currency of the first price follow the first course, and the second price
  // offers the same number in tokens. Items bought at once are left out of `fromCart`, since they
  // weren't on the shelf.
  const { id } = makeOrder(call, {
    kind: 'school',
    key: confirmed.key,
    title: first.name + (bought.length > 1 ? '等' : ''),
    prices: [first.priceIn === 'tokens' ? { tokens: price } : { yuan: price }, { tokens: price }],
    lines: linesOf(
      confirmed.key,
      bought.map(course => ({
        course: course.id,
        pieces: 1,
        price: { [course.priceIn]: priceFor(call, course) },
      })),
    ),
    coupon: coupon?.id,
    more: { coupon_price: yuan(due - price) },
    fromCart: items.filter(({ isNow }) => !isNow),
  })
  const belongings = own(call)
  // Removes exactly the ordered items, and goods stay in the cart. It follows `makeOrder`, so a
  // failure there leaves the cart untouched.
  belongings.cart = belongings.cart.filter(item => !items.includes(item))
  return made(id)
}

function bought(call: Call) {
  const { is_column, type, keyword, order } = call.fields
  const wanted: Record<string, number[]> = { text: [1], audio: [2], video: [3], specialColumn: [0] }
  // `is_column` wins over `type`. A type not in the table gives undefined, which lets all kinds
  // through.
  const kinds = Number(is_column) === 1 ? [0] : wanted[String(type)]
  const byReading = String(order).startsWith('read_time')
  // `time` is the last reading or the purchase, depending on the asked order, and the newest comes
  // first. Owned courses that can't be found any more are skipped.
  const found = [...own(call).courses].flatMap(([id, when]) => {
    const course = courseById(id)
    return course && (!kinds || kinds.includes(course.type)) && course.name.includes(String(keyword ?? ''))
      ? { course, time: byReading ? when.read : when.bought }
      : []
  })
  return ok(
    found
      .sort((one, other) => other.time - one.time)
      .map(({ course }) => ({ id: course.id + 7000, product: courseDetail(call, course) })),
  )
}

function shelf(call: Call) {
  const belongings = own(call)
  // Paid rows come from the owned courses and use the course id as `id`; the others come from the
  // cart and use the item's id. Goods and items being bought at once don't show on the shelf.
  const rows =
    Number(call.fields.is_pay) === 1
      ? [...belongings.courses].map(([course, { bought }]) => ({ id: course, course, bought }))
      : belongings.cart.flatMap(({ id, course, isNow }) =>
          course && !isNow ? { id, course, bought: 0 } : [],
        )
  return ok(
    rows.flatMap(({ id, course: courseId, bought }) => {
      const course = courseById(courseId)
      if (!course) return []
      const author = call.site.member(course.by)
      const { avatar, signature } = author ? summaryOf(call, author) : {}
      // A course without lessons has no latest one, so its `name` is empty. Unpaid rows carry a
      // `bought` of 0, which becomes an empty `add_time`.
      const latest = course.lessons.at(-1)
      return {
        ...courseRecord(course),
        cart_id: id,
        store_info: '每周更新，随时开始，买一次一直可以看',
        test_nickname: author?.nickname,
        test_avatar: avatar,
        test_signature: signature,
        num_q: course.lessons.length,
        name: latest?.name ?? '',
        add_time: bought ? seconds(bought) : '',
      }
    }),
  )
}

function takeFromCart(call: Call, gone: number[]) {
  const belongings = own(call)
  // Matches by course id, not by cart item id as `chosen` does. Items without a course are goods
  // and are kept.
  belongings.cart = belongings.cart.filter(({ course }) => !course || !gone.includes(course))
  return ok('', { msg: '移除成功' })
}

const verdicts: [score: number, words: string][] = [
  [5, '听完当天就去试了，真的有用。'],
  [5, '讲得很细，适合慢慢看。'],
  [4, '内容扎实，就是更新再快一点就好了。'],
  [3, '例子不错，第三段讲得太快，要倒回去听。'],
  [5, '第二次听，又记住了几个细节。'],
  [1, '对我来说太浅了，前两讲就猜到了后面。'],
]
function reviews(call: Call): ReviewRecord[] {
  const course = courseById(call.fields.productId)
  if (!course) return []
  const written = writtenReviews(call.site).get(`course ${course.id}`) ?? []
  // Made up anew on each call and dated back from now, so the first is one day old whenever it is
  // read. Course 13 gets 23 of them, with ids 13000 to 13022; a course whose id divides by 4 gets
  // none and shows just the written ones.
  const earlier = Array.from({ length: course.id % 4 ? 23 : 0 }, (_, index) => {
    const author = call.site.member(4 + ((course.id + index) % 20))
    const [product_score = 5, comment] = verdicts[index % verdicts.length] ?? []
    return {
      id: course.id * 1000 + index,
      uid: author?.uid ?? 0,
      nickname: author?.nickname,
      avatar: author && summaryOf(call, author).avatar,
      product_score,
      comment,
      add_time: seconds(Date.now() - (index + 1) * day),
    }
  })
  return [...written, ...earlier]
}

/** The school: its window, its courses, and reading them. */
export const school: Paths = {
  'columnapi/Column_Api/index': () =>
    ok(courseClasses.map(({ id, name, type, most }) => ({ id, name, type, num: most }))),
  'columnapi/column_api/get_class_list': ({ fields }) => {
    const found = courseClasses.find(({ id }) => id === Number(fields.id))?.courses ?? []
    return ok({
      list: pageOf(found, fields)
        .flatMap(id => courseById(id) ?? [])
        .map(courseRecord),
    })
  },
  'columnapi/column_api/get_type_column': () => ok(courseCategories.map(categoryRecord)),
  'columnapi/column_api/search': search,
  'columnapi/column_api/get_column_list': column,
  'columnapi/column_api/get_product': call => {
    const course = courseById(call.fields.id)
    // A column or an unknown id gets a successful reply with a message, not a refusal.
    return course?.type ? ok(courseDetail(call, course)) : ok({ info: '单品不存在' })
  },
  'columnapi/column_api/doCollect': call => {
    own(call).collectedCourses.add(Number(call.fields.id))
    return ok({ info: '收藏成功' })
  },
  'columnapi/column_api/buy_free': call => {
    const course = courseById(call.fields.id)
    // Only a course with a price of 0 gets past this, since it is handed over below without an
    // order.
    if (!course || course.price) return refuseInShop('该课程需要付费订阅')
    giveCourse(own(call), course.id)
    return ok('')
  },

  'columnapi/column_api/productInfo': lesson,
  'columnapi/column_api/product_reply_list': call => {
    const all = talkAbout(call, Number(call.fields.tid))
    const page = pageOf(all, { page: call.fields.page, limit: call.fields.size }, 8)
    return ok(
      page.map(talk => talkRecord(call, talk)),
      { count: all.length },
    )
  },
  'columnapi/column_api/zan': call => {
    const { uid } = loggedIn(call)
    const id = Number(call.fields.pid)
    // The lesson is read back from the comment's id: 30105 divided by 100 and rounded down is 301.
    const talk = talkAbout(call, Math.floor(id / 100)).find(talk => talk.id === id)
    if (!talk) return refuseInShop('评论不存在')
    // `delete` tells whether the like was there, so one call both takes a like back and gives a
    // new one.
    if (!talk.likedBy.delete(uid)) talk.likedBy.add(uid)
    return ok('')
  },
  'columnapi/column_api/user_comment_product': call => {
    const { uid } = loggedIn(call)
    const text = String(call.fields.comment ?? '')
    if (text.includes(forbidden)) return refuse('内容包含违规词', { is_ai: 1, word: forbidden })
    const all = talkAbout(call, Number(call.fields.tid))
    // Continues the numbering: after eight comments on lesson 301 the next id is 30108. It goes to
    // the front because the list runs from newest to oldest.
    const id = Number(call.fields.tid) * 100 + all.length
    all.unshift({ id, by: uid, text, time: Date.now(), likedBy: new Set() })
    return ok({ info: '发表成功' })
  },

  'columnapi/store_api/product_reply_count_zg': call => ok(reviewCounts(reviews(call))),
  'columnapi/store_api/product_reply_list_zg': call =>
    ok(pageOf(withVerdict(reviews(call), call.fields.type), call.fields, 20)),

  'columnapi/auth_api/now_buy_zg': call => {
    const course = courseById(call.fields.productId)
    if (!course) return refuseInShop('课程不存在')
    if (ownsCourse(call, course)) return refuseInShop('您已订阅该课程')
    // The same checks as `shelve`, but the item is marked for buying at once, which keeps it off
    // the shelf and out of its count.
    return ok({ cartId: putInCart(call, course.id, true) })
  },
  'columnapi/auth_api/cacheorder': call => {
    const items = chosen(call, call.fields.cartId)
    if (!items.length) return refuseInShop('订单中没有课程')
    // These sums are for show. `order` works them out again from the confirmed ids, and `vipPrice`
    // is what membership saves: 99 less 79 gives 20.
    const { full, due } = priced(call, items)
    return ok({
      orderKey: confirm(call, `courses ${items.map(({ id }) => id).join()}`),
      cartInfo: items.flatMap(item => {
        const line = cartLine(call, item)
        return line ? { ...line, productInfo: { ...line.productInfo, storeName: line.productInfo.name } } : []
      }),
      priceGroup: { vipPrice: yuan(full - due) },
    })
  },
  'columnapi/auth_api/create_zg_order': order,
  'columnapi/column_api/fahuo': call => {
    const found = orderNamed(call, call.fields.id, 'school')
    // Courses are handed over here and not when the order is made, so an unpaid order gives
    // nothing.
    if (!found?.paid) return refuseInShop('订单尚未支付')
    for (const { course } of found.lines) if (course) giveCourse(own(call), course)
    found.state = 'received'
    return ok('')
  },
  'columnapi/column_api/get_my_buy': bought,

  'ebapi/column_api/get_column_catalog': ({ fields }) => {
    const course = courseById(fields.gid)
    // The spread makes a copy, since `reverse` would turn round the lessons of the shared course.
    // An unknown course gives an empty list.
    const newestFirst = [...(course?.lessons ?? [])].reverse()
    return ok(
      newestFirst.map(lesson => ({
        ...lessonRecord(lesson),
        is_read: flag(lesson.isTrial),
        img: course && courseCover(course, 720),
        browse_num: lesson.views,
      })),
    )
  },
  'ebapi/column_api/get_book_count': call =>
    ok(own(call).cart.filter(({ course, isNow }) => course && !isNow).length),
  'ebapi/column_api/get_cart_list': shelf,
  'ebapi/column_api/zg_remove_one_cart': call => takeFromCart(call, [Number(call.fields.productId)]),
  'ebapi/column_api/zg_remove_cart': call => takeFromCart(call, ids(call.fields.productIds)),
  'ebapi/column_api/recommendProductList': call => {
    const { sorts, order, select } = call.fields
    // Anything but "ASC" sorts downwards.
    const sign = order === 'ASC' ? 1 : -1
    // Leaves out free courses and columns that have no lessons yet.
    const found = courses
      .filter(
        ({ name, price, type, lessons }) =>
          price && (type || lessons.length) && name.includes(String(select ?? '')),
      )
      .sort((one, other) => {
        // `order` applies to price and sales. Any other sort puts the largest `ago` first,
        // whatever the order.
        if (sorts === 'price') return (one.price - other.price) * sign
        return sorts === 'sales' ? (one.sold - other.sold) * sign : other.ago - one.ago
      })
    return ok(
      pageOf(found, { page: call.fields.page, limit: call.fields.size }).map(course => ({
        id: course.id,
        image: courseCover(course, 400),
        store_name: course.name,
        test_nickname: call.site.member(course.by)?.nickname ?? '',
        num_q: course.lessons.length || 1,
        price: yuan(course.price),
        income: yuan(course.commission ?? 0),
      })),
      { count: found.length },
    )
  },
}
