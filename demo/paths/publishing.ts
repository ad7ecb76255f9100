/*
 * Publishes posts, videos and questions, changes old ones, and saves drafts. Both calls go through
 * one function that reads the fields, refuses what breaks the rules and returns a second function
 * that does the publishing. That split lets a question take its bounty, or wait for an order to be
 * paid, between the checks and the moment the post appears. Refusals in the shared checks are
 * thrown, while the question call returns its own. Drafts and posts take their extra fields from
 * the same reader, so both hold the same parts.
 */
import type { EditablePost, Picture } from '@/api/records'
import { bountyDue, inTokens, kindName, takeAtOnce } from '../community/bounties'
import { type Call, type Paths, flag, loggedIn, ok, Refusal, refuse } from '../call'
import { askToPublish } from '../community/decisions'
import { makeOrder } from '../shop/cashier'
import type { DraftKind } from '../community/drafts'
import { forumById, forumRecord, mayPublish, reviewsPosts } from '../community/forums'
import { isSilenced } from '../community/moderation'
import { summaryOf } from '../members/people'
import { siteAddress } from '../pictures'
import { mayManage, postById } from '../community/posts'
import type { Post } from '../seed'
import { coursesOnPost } from '../seed/courses'
import { departments } from '../seed/departments'
import { goodsOnPost } from '../seed/goods'
import { topicsFor } from '../community/topics'
import { timeAgo } from '../time'
import { sentFiles } from '../uploads'
import { forbidden, ids } from '../community/writing'
import { classId } from './forum'

const text = (value: unknown) => String(value ?? '')
const number = (value: unknown) => Number(value) || 0

/** The pictures of a post. Those of an article are in its text. */
function pictures({ fields: { image, content } }: Call): Picture[] {
  const inText = [...text(content).matchAll(/<img[^>]*? src="([^"]+)"/g)].flatMap(([, path]) => path ?? [])
  const paths: string[] = image ? JSON.parse(text(image)) : inText
  return paths.map(path => {
    // Reads the size from the file name: a path ending in -800x600.jpg gives 800 by 600. Without
    // such a part both sides are 1000.
    const [, width = 1000, height = 1000] = (/-(\d+)x(\d+)\./.exec(path) ?? []).map(Number)
    const image = path.startsWith('/public/') ? siteAddress + path.slice(1) : path
    return { image, width, height, format: 'JPG' }
  })
}

/** The attachments with these ids, whether new or already on a post. */
const filesOf = ({ site }: Call, list: unknown) =>
  site.community.posts
    .flatMap(({ more }) => more?.file ?? [])
    .concat(sentFiles(site))
    .filter(
      ({ id }, index, all) =>
        ids(list).includes(Number(id)) && all.findIndex(file => file.id === id) === index,
    )

/** The fields of a post that only its editor reads. */
function parts(call: Call) {
  const { site, fields } = call
  const forum = forumById(call, fields.fid)
  const members = (list: unknown) =>
    text(list)
      .split(',')
      .flatMap(uid => {
        const member = site.member(uid)
        if (member) return summaryOf(call, member)
        // A uid of -1 stands for the whole forum and becomes one entry named after it. Other
        // unknown uids are dropped.
        return uid === '-1' ? { uid: -1, nickname: `@${forum?.name}全体成员` } : []
      })
  const inside = (list: unknown) =>
    departments
      .filter(({ id }) => ids(list).includes(id))
      .map(({ id, name }) => ({ id, name, dep_name: name }))
  return {
    class_id: number(fields.class_id),
    class_name: forum?.classes.find(name => classId(forum, name) === Number(fields.class_id)) ?? '',
    cover: text(fields.cover),
    cover_mode: text(fields.cover_mode),
    video_id: text(fields.video_id),
    video_url: text(fields.video_url),
    video_cover: text(fields.video_cover),
    video_time: number(fields.video_time),
    audio_id: text(fields.audio_id),
    audio_url: text(fields.audio_url),
    audio_time: number(fields.audio_time),
    file: filesOf(call, fields.file_data),
    product_id: goodsOnPost(...ids(fields.product_id)),
    column_id: coursesOnPost(...ids(fields.column_id)),
    at_user: members(fields.at_user),
    at_department: inside(fields.at_department),
    look_jurisdiction: number(fields.look_jurisdiction) as 0 | 1,
    see_user: members(fields.see_user),
    see_department: inside(fields.see_department),
    send_message: flag(Number(fields.send_message)),
    reward_open: flag(Number(fields.reward_open)),
    pay_set: {
      content_pay: flag(Number(fields.content_pay)),
      file_pay: flag(Number(fields.file_pay)),
      picture_pay: flag(Number(fields.picture_pay)),
      content_rate: number(fields.content_rate),
      pay_type: number(fields.pay_type),
      pay_amount: number(fields.pay_amount),
    },
    statement: {
      statement: number(fields.statement),
      statement_content: text(fields.statement_content),
    },
  } satisfies Partial<EditablePost>
}

/** The topics of a post. A typed topic is created with the first post that names it. */
function topicsOf(call: Call) {
  const { site, fields, member } = call
  // A typed title wins over the ids in oid. If a topic has that very title it is reused; otherwise
  // a new one is stored at once, before the post itself is.
  const title = text(fields.topic)
  if (!title) return ids(fields.oid)
  const known = topicsFor(call).find(topic => topic.title === title)
  if (known) return [known.id]
  const id = site.newId()
  const by = member?.uid ?? 0
  site.community.topics.push({ id, title, summary: '', by, views: 0, followers: new Set(), others: 0 })
  return [id]
}

function kindOf({ type, is_weibo }: Call['fields']): DraftKind {
  // Kind question belongs to type 11, the questionnaires, while a question with a bounty is type
  // 12 and has the kind answer. Types not listed fall back on is_weibo.
  const kinds: Record<number, DraftKind> = { 6: 'video', 11: 'question', 12: 'answer' }
  return kinds[Number(type)] ?? (Number(is_weibo) ? 'weibo' : 'post')
}

function saveDraft(call: Call) {
  const { site, fields } = call
  const { uid } = loggedIn(call)
  const forum = forumById(call, fields.fid)
  // A draft creates no topic. One chosen by id is stored with its title, a typed one just as text
  // until the post is published.
  const [topic] = site.community.topics.filter(({ id }) => id === Number(fields.oid))
  // Matching the uid too keeps a member from replacing somebody else's draft; a foreign draft_id
  // leads to a new draft with its own id.
  const known = site.drafts.find(draft => draft.uid === uid && draft.id === Number(fields.draft_id))
  const id = known?.id ?? site.newId()
  // Removed and put back in front, so the draft saved last comes first and keeps its id.
  if (known) site.drafts.splice(site.drafts.indexOf(known), 1)
  site.drafts.unshift({
    id,
    uid,
    kind: kindOf(fields),
    post: {
      ...parts(call),
      type: Number(fields.type),
      is_weibo: flag(Number(fields.is_weibo)),
      title: text(fields.title),
      content: text(fields.content),
      image: pictures(call).map(({ image }) => image),
      video_cover: text(fields.video_cover),
      create_time: timeAgo(0),
      from: 'app',
      status: 3,
      forum: forum && forumRecord(call, forum),
      oid: topic?.id ?? 0,
      topic: topic ? [topic.title] : fields.topic ? [fields.topic] : [],
      is_anonymity: flag(Number(fields.is_nameless)),
      answer: Number(fields.award_score)
        ? {
            award: {
              award_score: number(fields.award_score),
              award_type: kindName(site, number(fields.award_score_type)),
            },
          }
        : '',
      award_score_type: number(fields.award_score_type),
      is_close_comment: number(fields.is_close_comment),
      is_support_reply_nameless: number(fields.is_support_reply_nameless),
    },
  })
  return ok({ info: '保存成功' })
}

/**
 * Blank values for a new post. They are cloned for use, because the sets inside are objects:
 * shared ones would show a like on one new post on the others too.
 */
const editable: Post = {
  id: 0,
  type: 1,
  short: false,
  forums: [],
  topics: [],
  title: '',
  content: '',
  photos: [],
  by: 0,
  time: 0,
  edited: 0,
  views: 0,
  likes: 0,
  likedBy: new Set(),
  collections: 0,
  collectedBy: new Set(),
  paidBy: new Set(),
}

/** What nobody but the author of a post may change, to be compared. */
const authorsOwn = ({ anonymous, pay, question, more = {} }: Post) =>
  JSON.stringify([
    !!anonymous,
    pay?.amount,
    question?.reward || 0,
    Number(more.reward_open) || 0,
    Number(more.look_jurisdiction) || 0,
    [more.see_user ?? []].flat().map(({ uid }) => uid),
    [more.see_department ?? []].flat().map(({ id }) => id),
  ])

/** Checks what is to be published, and throws a refusal. The function that it returns then publishes it. */
function publication(call: Call) {
  const { uid, muted } = loggedIn(call)
  const { site, fields } = call
  const { posts } = site.community
  const forum = forumById(call, fields.fid)
  const old = Number(fields.id) ? postById(call, fields.id) : undefined
  const content = text(fields.content)
  const refused = (...reason: Parameters<typeof refuse>) => new Refusal(refuse(...reason))
  if (muted || isSilenced(site, uid, forum?.id)) throw refused('您已被禁言')
  if (Number(fields.id) && !old) throw refused('该帖子已被删除')
  if (old && !mayManage(call, old)) throw refused('没有权限编辑该帖子')
  // Drafts leave here, after the checks on muting and rights but before those on content, so an
  // empty or forbidden text can still be kept.
  if (Number(fields.draft) === 1) return () => saveDraft(call)
  if (!content.trim() && !pictures(call).length && !text(fields.title)) throw refused('请输入内容')
  if (forum && !mayPublish(call, forum)) throw refused('您没有在该版块发布的权限')
  // Somebody who hands the post in for a decision may use the forbidden word, but then the post
  // goes to review whatever the forum's rule is.
  const isHandedIn = !!Number(fields.artificial)
  if ((text(fields.title) + content).includes(forbidden) && !isHandedIn)
    throw refused('内容包含违规词', { is_ai: 1, word: forbidden })

  const { pay_set: pay, ...more } = parts(call)
  const image = pictures(call)
  const review = isHandedIn || (forum && reviewsPosts(forum, uid)) || undefined
  // Names the parts that cost something: content_pay and file_pay switched on give content and
  // file. With none, pay stays undefined and the sent amount is not used.
  const priced = (['content', 'picture', 'file'] as const).filter(part => pay[`${part}_pay`])
  const type = Number(fields.type)
  // Starting from the old post keeps its id, author, likes and views; the fields below then
  // replace the rest. Types other than 6 and 12 become 1. Comments are closed when
  // is_close_comment is 0 or missing.
  const post: Post = {
    ...(old ?? { ...structuredClone(editable), id: site.newId(), by: uid }),
    type: type === 6 || type === 12 ? type : 1,
    short: type === 1 && !!Number(fields.is_weibo),
    forums: forum ? [forum.id] : [],
    topics: topicsOf(call),
    title: text(fields.title),
    content,
    photos: [],
    time: old?.time ?? Date.now(),
    edited: Date.now(),
    anonymous: !!Number(fields.is_nameless),
    commentsClosed: !Number(fields.is_close_comment),
    anonymousComments: !!Number(fields.is_support_reply_nameless),
    review: review && true,
    pay: priced.length
      ? {
          parts: priced,
          in: pay.pay_type === 1 ? 1 : pay.pay_type === 2 ? 2 : 0,
          amount: pay.pay_amount,
          free: pay.content_rate,
        }
      : undefined,
    question:
      type === 12
        ? {
            ...old?.question,
            reward: number(fields.award_score),
            rewardIn: number(fields.award_score_type) || undefined,
          }
        : undefined,
    more: { ...more, image, image_170_170: image, image_112_112: image },
  }
  // Needs the finished post for the comparison. A manager who is not the author may change the
  // text, but not anonymity, price, bounty or who may look.
  if (old && old.by !== uid && authorsOwn(old) !== authorsOwn(post)) throw refused('只有作者可以修改这些设置')
  // The list of posts stays as it is until this runs, which for a question paid in tokens is when
  // its order is settled. The review request follows once the post is in the list. The draft goes
  // last, and just if it belongs to the member.
  return () => {
    if (old) posts.splice(posts.indexOf(old), 1, post)
    else posts.unshift(post)
    if (review) askToPublish(site, post, isHandedIn)
    const draft = site.drafts.findIndex(
      ({ id, uid: owner }) => owner === uid && id === Number(fields.draft_id),
    )
    if (draft >= 0) site.drafts.splice(draft, 1)
    return ok({ info: review ? '已提交，等待审核' : '发布成功' })
  }
}

/** Publishes a question. A bounty in points is taken at once; one in tokens has to be paid first. */
function sendQuestion(call: Call) {
  const { site, fields } = call
  // Runs the shared checks first, so a refusal there comes before any points move.
  const publish = publication(call)
  if (Number(fields.draft) === 1) return publish()
  const title = text(fields.title)
  if (!title) return refuse('请输入问题标题')
  const old = postById(call, fields.id)?.question ?? {}
  const member = loggedIn(call)
  const kind = number(fields.award_score_type) || 1
  // due is what has still to be paid, back what is returned from the earlier bounty. Once an
  // answer is accepted, both have to be zero.
  const { due, back } = bountyDue(old, number(fields.award_score), kind)
  if (old.accepted && (due || back)) return refuse('悬赏不能修改')
  // Returns the old bounty in the kind it was paid in, as a negative amount, then publishes. It is
  // one function because an order runs it later and the path for points at once.
  const publishPaid = () => {
    takeAtOnce(site, member, old.rewardIn ?? 1, -back, '悬赏退回')
    return publish()
  }
  // With nothing more due in tokens no order is needed, and the code goes on below to publish
  // directly.
  if (kind === inTokens && due > 0) {
    const order = makeOrder(call, {
      kind: 'question',
      title: `悬赏 ${title}`,
      prices: [{ tokens: due }],
      settle: publishPaid,
    })
    const more = { title, money: due, successTip: '发布成功', threadId: number(fields.id) }
    return ok({ needPay: 1, orderId: order.id, ...more })
  }
  // Takes the bounty before publishing: if that fails, the call is refused and the post is not
  // made.
  if (!takeAtOnce(site, member, kind, due, '悬赏提问')) return refuse(`${kindName(site, kind)}不足`)
  return publishPaid()
}

/** Both calls publish, change a post or save a draft. Forums that review newcomers also review posts. */
export const publishing: Paths = {
  'vyapi/com/sendThread': call => publication(call)(),
  'vyapi/answer/sendQuestion': sendQuestion,
}
