/*
 * Decides who finds, opens and pays for a post, and renders it for one viewer. Lists ask isListed,
 * a post's own page asks checkAccess, and what is still unpaid comes from lockedParts, by which
 * postRecord shortens or replaces content, pictures and files. wholePost adds what only the page
 * needs, and questionParts adds bounty and answers. Authors and those who administer the first
 * forum pass nearly all of these checks through mayManage. Nothing here changes a post, though
 * reading its comments may create them.
 */
import type { PostRecord } from '@/api/records'
import { flag, Refusal, refuse } from '../call'
import { commentsOn } from './comments'
import { administers, forumById, forumRecord, isPaid, isPublic, mayVisit } from './forums'
import { type Viewer, writerOf } from '../members/people'
import { banner, moving, photo } from '../pictures'
import { freeToRead, inTokens, kindName } from './bounties'
import { waitingPosts } from './moderation'
import { balanceOf, hasWallet } from '../shop/money'
import { isLetIn } from './readers'
import { questionnairesOf, questionnaireSummary } from './questionnaires'
import type { Pay, Post } from '../seed'
import { isLong, longList } from '../seed/long'
import type { Site } from '../site'
import { dateTime, seconds, timeText } from '../time'

/** The id of a post's text, by which likes name the post. No comment has the same. */
const textId = (post: Post) => post.id + 500_000

/**
 * The id alone decides which list is searched. Posts in review are found as well and no rights are
 * checked, so callers that show the result need checkAccess. An id that is no number becomes NaN,
 * which equals nothing, and the result is undefined.
 */
export const postById = ({ site }: Pick<Viewer, 'site'>, id: unknown) =>
  (isLong(Number(id))
    ? longList(site.community)
    : [...site.community.posts, ...site.community.clips, ...waitingPosts(site)]
  ).find(post => post.id === Number(id))

/**
 * Undoes textId, so both have to use the same offset: 500123 leads to post 123.
 */
export const postByTextId = (viewer: Pick<Viewer, 'site'>, id: unknown) =>
  postById(viewer, Number(id) - 500_000)

export const isOwn = ({ member }: Viewer, post: Post) => member?.uid === post.by

/**
 * Only the first forum counts: whoever looks after just the second forum of a post can't manage
 * it.
 */
export const mayManage = (viewer: Viewer, post: Post) =>
  isOwn(viewer, post) || administers(viewer, post.forums[0])

/** Whether lists show the post. */
export function isListed(viewer: Viewer, post: Post) {
  // Settles the matter before all other rules: even those who administer the forum don't see a
  // waiting post in lists.
  if (post.review) return isOwn(viewer, post)
  if (post.readers === 'staff' && !viewer.member?.staff) return false
  if (!isLetIn(viewer, post) && !mayManage(viewer, post)) return false
  const forums = post.forums.flatMap(id => viewer.site.forum(id) ?? [])
  // One suitable forum is enough, and a post without forums is shown. A forum that costs money
  // still counts as public here, so its posts are listed although checkAccess may refuse to open
  // them.
  return !forums.length || forums.some(forum => isPublic(forum) || mayVisit(viewer, forum))
}

/** Refuses callers who may not read the post, in the words that the app knows for each reason. */
export function checkAccess(viewer: Viewer, post: Post) {
  const { member } = viewer
  // Has to come before the check for reviews, or authors and administrators could not open a
  // waiting post.
  if (mayManage(viewer, post)) return
  if (post.review) throw new Refusal(refuse('内容审核中'))
  // Guests are asked to log in before anything is denied for good, as an account may be all they
  // lack.
  if ((post.readers || !isLetIn(viewer, post)) && !member) throw new Refusal(refuse('请先登录'))
  if (!isLetIn(viewer, post) || (post.readers === 'staff' && !member?.staff))
    throw new Refusal(refuse('没有访问权限'))
  const forums = post.forums.flatMap(id => viewer.site.forum(id) ?? [])
  // One forum that the viewer may visit opens the post. Otherwise the first forum gives the
  // reason; with no forums at all this is undefined too, and the post opens.
  const closed = forums.some(forum => mayVisit(viewer, forum)) ? undefined : forums[0]
  if (!closed) return
  const text = isPaid(closed) ? '付费版块内容,购买后查看' : '没有访问权限'
  // Unlike the refusals above, this one carries the forum's id along with the text.
  throw new Refusal({ code: 200, msg: 'error', data: { info: text, fid: closed.id } })
}

/** The parts that this reader still has to pay for. */
export function lockedParts(viewer: Viewer, post: Post): Pay['parts'] {
  const { member } = viewer
  // One payment frees all parts together, as paidBy only notes who has paid.
  const free = mayManage(viewer, post) || (member && post.paidBy.has(member.uid))
  return free || !post.pay ? [] : post.pay.parts
}

/**
 * The ends of blocks and cells become line breaks and spaces before the other tags go; the other
 * way round, neighbouring paragraphs would run together.
 */
const plainText = (html: string) =>
  html
    .replace(/<\/(p|h\d|li|blockquote|tr)>/g, '\n')
    .replace(/<\/t[dh]>/g, ' ')
    .replace(/<[^>]+>/g, '')
    .trim()

/** The first paragraphs of a text, up to that share of it. */
function opening(content: string, percent: number) {
  // The lookbehind splits after a closing tag without consuming it, so every piece keeps its
  // markup.
  const paragraphs = content.split(/(?<=<\/(?:p|h\d|ul|ol|table)>)/)
  // Rounds down: five paragraphs at 50 percent give 2. A text without such closing tags is a
  // single piece, of which any share below 100 percent leaves nothing.
  return paragraphs.slice(0, Math.floor((paragraphs.length * percent) / 100)).join('')
}

/** The answers to a question, without replies to them and what the asker has added. */
const answersTo = (site: Site, post: Post) =>
  commentsOn(site, post).filter(({ floor, addition }) => !floor && !addition)

export function postRecord(viewer: Viewer, post: Post): PostRecord {
  const { site, member } = viewer
  const { pay, event } = post
  const own = isOwn(viewer, post)
  const locked = lockedParts(viewer, post)
  // The summary is cut from this value too, so it shows no more than the opening.
  const content = locked.includes('content') ? opening(post.content, pay?.free ?? 0) : post.content
  const writer = writerOf(viewer, post, post)
  // Forums of which the viewer mayn't know are left out of the record.
  const forums = post.forums.flatMap(id => forumById(viewer, id) ?? [])
  const comments = post.question ? answersTo(site, post) : commentsOn(site, post)
  const questionnaire = questionnairesOf(site).find(known => known.post === post.id)
  // Without a size the pictures keep their own measures; with one they become squares.
  const cut = (size?: number) =>
    post.photos.map(({ subject, number, width, height, moves }, index) => {
      const [across, high] = [size ?? width, size ?? height]
      // The first picture stays visible as a sample. The others become banners of the same size,
      // so the layout doesn't shift.
      const isLocked = locked.includes('picture') && index > 0
      const image = isLocked
        ? banner('付费后查看', 'night', across, high)
        : photo(subject, across, high, number)
      return {
        image: moves ? moving(image) : image,
        width: across,
        height: high,
        format: moves ? 'GIF' : 'JPG',
      }
    })

  // The order of the fields matters: post.more is spread near the end to replace defaults such as
  // is_essence, and file comes after it, so that the emptied addresses of unpaid files replace
  // those in post.more.
  return {
    id: post.id,
    post_id: textId(post),
    type: post.type,
    is_weibo: flag(post.short),
    from: 'app',
    fid: post.forums[0] ?? 0,
    class_id: 0,
    oid: post.topics[0] ?? 0,
    qid: questionnaire?.id ?? 0,
    question: questionnaire && questionnaireSummary(viewer, questionnaire),

    user: {
      ...writer,
      forum_admin_one: flag(forums.some(({ admins }) => admins.some(uid => uid === writer.uid))),
      forum_admin_two: flag(site.member(writer.uid)?.admin),
    },
    author_uid: own ? post.by : writer.uid,
    nameless_id: flag(post.anonymous),
    is_me: flag(own),
    is_del_thread: flag(own && post.anonymous),

    title: post.title,
    // Short posts are typed as plain text.
    summary: (post.short ? content : plainText(content)).slice(0, 200),
    content,
    high_light: 0,
    image: cut(),
    image_170_170: cut(170),
    image_112_112: cut(112),
    image_show_type: 3,
    cover: '',
    cover_mode: '',
    video_id: '',
    video_url: '',
    video_cover: '',
    audio_url: '',
    audio_time: 0,
    ai_answer_content: '',

    forum: forums.map(forum => forumRecord(viewer, forum)),
    topic: post.topics.flatMap(id => site.community.topics.find(topic => topic.id === id)?.title ?? []),
    product_id: [[]],
    column_id: [[]],
    at_user: '0',
    at_department: '0',
    ...(event && {
      event: {
        id: event.id,
        title: post.title,
        content: plainText(post.content).slice(0, 120),
        address: event.place || '线上活动',
        view: post.views,
        is_collect: flag(member && event.collectedBy.has(member.uid)),
        enroll_start_time: dateTime(event.enrollFrom),
        enroll_end_time: dateTime(event.enrollTo),
        start_time: dateTime(event.from),
        end_time: dateTime(event.to),
      },
    }),
    ...questionParts(viewer, post),

    reply_count: comments.length,
    support_count: post.likes + post.likedBy.size,
    view_count: post.views,
    collect_count: post.collections + post.collectedBy.size,
    is_support: flag(member && post.likedBy.has(member.uid)),
    is_collect: flag(member && post.collectedBy.has(member.uid)),
    index_top: 0,
    is_top: 0,
    detail_top: 0,
    personal_top: 0,
    is_essence: 0,
    is_recommend: 0,
    is_new: flag(!post.review && Date.now() - post.time < 3_600_000),
    status: post.review ? 2 : 1,
    is_close_comment: flag(!post.commentsClosed),
    is_support_reply_nameless: flag(post.anonymousComments),
    is_show_comment: 1,

    need_pay: flag(locked.length),
    pay_set: {
      content_pay: flag(pay?.parts.includes('content')),
      picture_pay: flag(pay?.parts.includes('picture')),
      file_pay: flag(pay?.parts.includes('file')),
      content_rate: pay?.free ?? 0,
      pay_type: pay?.in ?? 0,
      pay_amount: pay?.amount ?? 0,
    },
    reward_open: 0,
    reward_user: { count: 0, avatar: [] },

    send_time: timeText(post.time),
    create_time: dateTime(post.time),
    update_time: seconds(post.edited),
    create_new_time: seconds(post.time),
    ...post.more,
    file: locked.includes('file')
      ? post.more?.file?.map(file => ({ ...file, url: '' }))
      : (post.more?.file ?? []),
  }
}

/** The post with the fields that only its own page needs. */
export function wholePost(viewer: Viewer, post: Post) {
  const record = postRecord(viewer, post)
  const manages = flag(mayManage(viewer, post))
  const forums = Array.isArray(record.forum) ? record.forum : []
  // A single forum is given as an object, several as an array, and none as undefined.
  return {
    ...record,
    forum: forums.length > 1 ? forums : forums[0],
    comment_power: { is_close_comment: manages, is_support_reply_nameless: manages },
  }
}

function questionParts(viewer: Viewer, post: Post): Partial<PostRecord> {
  // An empty object adds nothing when postRecord spreads it.
  if (!post.question) return {}
  // look has three states: undefined gives look_score_type 0, 0 gives freeToRead, and a price such
  // as 5 gives the kind in lookIn.
  const { reward, rewardIn = 1, accepted, look, lookIn = 1 } = post.question
  const own = isOwn(viewer, post)
  const open = !accepted
  const answers = answersTo(viewer.site, post)
  const answered = answers.some(({ by }) => by === viewer.member?.uid)
  return {
    answer: {
      show_answer_input: flag(open),
      award: {
        is_show: flag(reward),
        award_score: reward ?? 0,
        award_type: kindName(viewer.site, rewardIn),
      },
      can_invite_answer: flag(own && open),
      can_set_look: flag(own && accepted),
      can_edit: flag(own && open),
    },
    award_score_type: reward ? rewardIn : 0,
    look_score_type: look === undefined ? 0 : look ? lookIn : freeToRead,
    look_score: look ?? 0,
    answer_user: {
      can_look: flag(mayReadAnswers(viewer, post)),
      can_answer: flag(open && answered),
      look: {
        need_pay: flag(!mayReadAnswers(viewer, post) && look),
        // 0: the asker keeps the answers to themselves.
        pay_type: look === undefined ? 0 : lookIn === inTokens ? 1 : 2,
        pay_type_name: kindName(viewer.site, lookIn),
        pay_score: look ?? 0,
        enough: lookIn === inTokens ? walletFor(viewer, look ?? 0) : 1,
      },
    },
    accept_answer_id: accepted ?? 0,
    answer_num: answers.length,
  }
}

function walletFor({ site, member }: Viewer, price: number) {
  // Guests never have enough, and a price of 0 is within reach of any member whose balance isn't
  // negative.
  const isEnough = flag(member && balanceOf(site, member, 'tokens') >= price)
  return {
    isWalletOpen: flag(hasWallet(site, member)),
    walletIosEnough: isEnough,
    walletOtherEnough: isEnough,
  } as const
}

/** Only the asker reads the answers until one is accepted; after that also members who have answered or paid. */
export function mayReadAnswers(viewer: Viewer, post: Post) {
  const { accepted, look } = post.question ?? {}
  if (!post.question || mayManage(viewer, post)) return true
  const uid = viewer.member?.uid
  // Replies count as well as answers here, since commentsOn is not filtered. paidBy is the same
  // set that unlocks the parts of a paid post.
  const took = !!uid && (post.paidBy.has(uid) || commentsOn(viewer.site, post).some(({ by }) => by === uid))
  // Before an answer is accepted even those who have paid are kept out. With one accepted, a look
  // of 0 lets in everybody, guests too, while 5 or undefined lets in only those who took part or
  // paid.
  return !!accepted && (look === 0 || took)
}
