/*
 * Answers keyword searches over posts, members, forums, topics, goods and courses, and suggests
 * words while someone types. Each searched group runs through one helper that reads the word from
 * the call, keeps the items whose text contains it, cuts out the requested page and only then
 * builds records. Posts and clips form one pool, which the full search splits into groups by type,
 * so one post can turn up in several of them.
 */
import { type Call, ok, pageOf, type Paths } from '../call'
import { forumRecord, forumsFor } from '../community/forums'
import { goodsOf } from '../shop/goods'
import { summaryOf } from '../members/people'
import { isListed, postRecord } from '../community/posts'
import type { Post } from '../seed'
import { courseRecord, courses } from '../seed/courses'
import { goodsRecord } from '../seed/goods'
import { searches } from '../seed/ranking'
import { topicRecord, topicsFor } from '../community/topics'

/**
 * A missing keyword becomes an empty text, and spaces around the word don't count.
 */
const wordOf = ({ fields }: Call) => String(fields.keyword ?? '').trim()

/** Looks for the word in what `textOf` reads, without its markup. */
function find<Item, Found>(
  call: Call,
  items: Item[],
  textOf: (item: Item) => string,
  show: (call: Call, item: Item) => Found,
) {
  // With an empty word the filter below keeps nothing, so a blank search gives empty groups
  // instead of everything.
  const word = wordOf(call)
  // Tags are cut out before matching, so a word that occurs only inside a tag is no hit, while one
  // interrupted by a tag is: "ab<b>c</b>" matches "abc". Upper and lower case differ.
  const found = items.filter(
    item =>
      word &&
      textOf(item)
        .replace(/<[^>]+>/g, '')
        .includes(word),
  )
  // Paging comes before the records are built, so the work of `show` is done for one page only.
  return pageOf(found, call.fields).map(item => show(call, item))
}

/**
 * Without `fits` each listed post takes part; a post has to pass both `fits` and `isListed`.
 */
function findPosts(call: Call, fits: (post: Post) => boolean = () => true) {
  const { posts, clips } = call.site.community
  const listed = [...posts, ...clips].filter(post => fits(post) && isListed(call, post))
  return find(call, listed, ({ title, content }) => `${title} ${content}`, postRecord)
}
const findMembers = (call: Call) =>
  find(call, call.site.community.members, ({ nickname }) => nickname, summaryOf)
const findForums = (call: Call) =>
  find(call, forumsFor(call), ({ name, summary }) => `${name} ${summary}`, forumRecord)
const findTopics = (call: Call) => find(call, topicsFor(call), ({ title }) => title, topicRecord)

const findGoods = (call: Call) =>
  find(
    call,
    goodsOf(call.site).filter(({ isGone }) => !isGone),
    ({ name }) => name,
    (_, item) => goodsRecord(item),
  )
const findCourses = (call: Call) =>
  find(
    call,
    courses,
    ({ name }) => name,
    (_, course) => courseRecord(course),
  )

/**
 * Type 1 covers two groups: posts marked `short` go to `thread_weibo`, the others to `thread`.
 */
const isArticle = ({ type, short }: Post) => type === 1 && !short
const ofType = (type: number) => (post: Post) => post.type === type

export const search: Paths = {
  'vyapi/common/get_auto_completion': call => {
    const { members } = call.site.community
    const word = wordOf(call)
    const known = [
      ...searches,
      ...topicsFor(call).map(({ title }) => title),
      ...forumsFor(call).map(({ name }) => name),
      ...members.map(({ nickname }) => nickname),
    ]
    // The set drops repeated texts and keeps the first place of each, so past searches come before
    // titles and names. Unlike in `find`, an empty word matches every text here and returns the
    // whole list.
    return ok([...new Set(known)].filter(text => text.includes(word)).map(keyword => ({ keyword })))
  },

  'vyapi/common/searchKYV': call =>
    ok({
      thread: findPosts(call, ({ type }) => type !== 4),
      forum: findForums(call),
      user: findMembers(call),
      thread_news: findPosts(call, ofType(4)),
    }),

  'vyapi/common/search': call => {
    // A missing or unreadable `fid` gives NaN and "0" gives 0; both count as no forum and lead to
    // the full search.
    const fid = Number(call.fields.fid)
    if (fid) return ok({ thread: findPosts(call, ({ forums }) => forums.includes(fid)) })
    return ok({
      user: findMembers(call),
      forum: findForums(call),
      topic: findTopics(call),
      thread_content: findPosts(call),
      thread: findPosts(call, isArticle),
      thread_news: findPosts(call, ofType(4)),
      thread_weibo: findPosts(call, ({ type, short }) => type === 1 && short),
      thread_video: findPosts(call, ofType(6)),
      question: findPosts(call, ofType(11)),
      thread_answer: findPosts(call, ofType(12)),
      product: findGoods(call),
      zg_goods: findCourses(call),
    })
  },
}
