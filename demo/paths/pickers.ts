/*
 * Supplies the choices for writing or moving a post: forums and their classes, topics,
 * departments, bought goods and courses. The forum lists are first filtered by what may be
 * published where, then grouped puts them under their group names and choice adds the forums below
 * each one. toMoveTo offers targets for a post and move carries out the choice with checks of its
 * own. Class ids come from classId both when they are listed and when a move is stored, so the two
 * have to agree.
 */
import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { belongingsOf } from '../members/belongings'
import { administers, forumById, forumRecord, forumsFor, mayPublish, mayVisit } from '../community/forums'
import { goodsById } from '../shop/goods'
import { ordersIn } from '../shop/orders'
import { summaryOf } from '../members/people'
import { postById } from '../community/posts'
import type { Forum } from '../seed'
import { courseRecord, courses } from '../seed/courses'
import { departments } from '../seed/departments'
import { goodsRecord } from '../seed/goods'
import { topicClasses } from '../seed/topics'
import { topicRecord, topicsIn } from '../community/topics'
import { classId } from './forum'

const gone = refuse('版块已被禁用或删除')

/** A forum to publish in, with the forums below it. */
const choice = (call: Call, forum: Forum, open: Forum[], uid = call.member?.uid ?? 0): object => ({
  ...forumRecord(call, forum),
  is_follow: flag(forum.members.has(uid)),
  child_list_three: open.filter(({ under }) => under === forum.id).map(other => choice(call, other, [], uid)),
})

/**
 * The uid decides whose membership is_follow shows. Without it, choice falls back to the member
 * who calls.
 */
function grouped(call: Call, open: Forum[], uid?: number) {
  // A forum is at the top if its parent isn't among the open ones. If forum 7 lies under forum 3
  // and 3 was filtered out, 7 is still listed instead of vanishing with its parent.
  const high = open.filter(({ under }) => !open.some(({ id }) => id === under))
  // The set drops repeated names and keeps the order in which the groups first appear.
  const names = [...new Set(high.map(({ group }) => group))]
  return names.map(name => ({
    name,
    child_list: high.filter(({ group }) => group === name).map(forum => choice(call, forum, open, uid)),
  }))
}

function toPublishIn(call: Call) {
  const open = forumsFor(call).filter(forum => forum.publishes !== '4' && mayVisit(call, forum))
  const joined = open.filter(({ members }) => call.member && members.has(call.member.uid))
  // These are the first three joined forums in the order of forumsFor, not sorted by use. They
  // appear again in their own groups.
  const recent = joined.slice(0, 3).map(forum => choice(call, forum, open))
  // The editors take the first group for the forums that the member uses.
  return ok({ list: [{ name: '最近使用', child_list: recent }, ...grouped(call, open)] })
}

/**
 * A short post counts as kind 2 whatever its type is. The result is a text because it is compared
 * with the parts of publishes.
 */
const kindOf = ({ type, short }: { type: number; short: boolean }) => String(short ? 2 : type)

/** The forums to which a post can be moved: those in which its author could have published it. */
function toMoveTo(call: Call) {
  loggedIn(call)
  const post = postById(call, call.fields.tid)
  if (!post) return refuse('该帖子已被删除')
  // Splitting at the commas compares whole entries, so kind 1 isn't found in "12,3". Forums that
  // already hold the post are left out.
  const open = forumsFor(call).filter(
    ({ id, members, publishes }) =>
      members.has(post.by) && publishes.split(',').includes(kindOf(post)) && !post.forums.includes(id),
  )
  // The author's uid is passed on, so is_follow tells about the author even when someone else
  // moves the post.
  return ok({ list: grouped(call, open, post.by) })
}

function move(call: Call) {
  loggedIn(call)
  const post = postById(call, call.fields.tid)
  const forum = forumById(call, call.fields.id)
  if (!post) return refuse('该帖子已被删除')
  if (!forum) return gone
  // Either right will do: administering the post's first forum, or having written the post. The
  // right to publish in the new forum is checked separately for whoever moves it.
  if (!administers(call, post.forums[0]) && post.by !== call.member?.uid) return refuse('没有权限移动该帖子')
  if (!mayPublish(call, forum)) return refuse('您在该版块没有发布权限')
  // The new forum replaces the whole list: a post in forums 3 and 8 that is moved to 5 is then in
  // 5 alone.
  post.forums = [forum.id]
  const class_id = Number(call.fields.class_id)
  // Ids are matched against the classes of the new forum. If none fits, the name is left empty and
  // the move still goes through.
  const class_name = forum.classes.find(name => classId(forum, name) === class_id) ?? ''
  post.more = { ...post.more, class_id, class_name }
  return ok({ info: '操作成功' })
}

function classesOf(call: Call) {
  const forum = forumById(call, call.fields.forum_id)
  if (!forum) return gone
  // The anonymity fields are added just when nameless is a list of class names. For any other
  // value, including the default, the classes carry an id and a name.
  const { classes, nameless = 'everywhere' } = forum
  return ok({
    list: classes.map(name => ({
      id: classId(forum, name),
      name,
      ...(Array.isArray(nameless) && {
        is_anonymous: flag(nameless.includes(name)),
        is_anonymous_choose: '0',
      }),
    })),
  })
}

function inside(call: Call) {
  loggedIn(call)
  const { id, keyword } = call.fields
  const wanted = String(keyword ?? '')
  const department = departments.find(department => department.id === Number(id))
  // An id of 0 names no department and passes, while an unknown number ends the call, even during
  // a search.
  if (Number(id) && !department) return { code: 200, msg: '部门不存在', data: '' }
  // A keyword searches members of all departments, not just the one opened, and leaves out people
  // who belong to none. Without a keyword the members of the opened department are listed.
  const people = wanted
    ? call.site.community.members.filter(
        ({ uid, nickname }) =>
          nickname.includes(wanted) && departments.some(({ members }) => members.includes(uid)),
      )
    : (department?.members ?? []).flatMap(uid => call.site.member(uid) ?? [])
  // Departments follow the same rule: matches by name during a search, otherwise those directly
  // below the given id.
  return ok({
    department: departments
      .filter(({ name, above }) => (wanted ? name.includes(wanted) : above === Number(id)))
      .map(({ id, name }) => ({ id, name })),
    user: pageOf(people, call.fields, 15).map(member => summaryOf(call, member)),
  })
}

/** What writers can choose for a post: forums, topics, departments, goods and courses. */
export const pickers: Paths = {
  'vyapi/com/forumSend': toPublishIn,
  'vyapi/com/forumSendClass': classesOf,
  'vyapi/com/getTransferFid': toMoveTo,
  'vyapi/com/transferForum': move,

  'vyapi/com/sendTopic': call =>
    ok(
      topicClasses.map(name => ({
        name,
        topic: topicsIn(call.site, name).map(topic => topicRecord(call, topic)),
      })),
    ),

  'vyapi/com/get_user_department': inside,

  'vyapi/common/user_buy_product': call => {
    const orders = ordersIn(call, 'mall').filter(({ paid }) => paid)
    // Goods bought in several orders appear once.
    const bought = new Set(orders.flatMap(({ lines }) => lines.map(({ goods }) => goods)))
    return ok(
      // Goods that are no longer sold are empty lists.
      pageOf([...bought], call.fields).map(id => {
        // Paging comes before this lookup, so goods no longer sold still take up a place on the
        // page.
        const item = goodsById(call.site, id)
        return item && !item.isGone ? [goodsRecord(item)] : []
      }),
    )
  },
  'ebapi/column_api/send_thread_knowledge': call => {
    const { courses: bought, collectedCourses } = belongingsOf(call.site, loggedIn(call))
    // Type 1 picks bought courses, and anything else the collected ones.
    const own = Number(call.fields.type) === 1 ? bought : collectedCourses
    return ok(courses.filter(({ id }) => own.has(id)).map(courseRecord))
  },
}
