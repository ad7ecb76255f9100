import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { administers, forumById, forumRecord, mayPublish, mayVisit } from '../forums'
import { summaryOf } from '../people'
import { photo, type Subject } from '../pictures'
import { postById } from '../posts'
import type { Forum } from '../seed'
import { departments } from '../seed/departments'
import { topicClasses } from '../seed/topics'
import { topicRecord, topicsIn } from '../topics'
import { classId } from './forum'

const gone = refuse('版块已被禁用或删除')

/** A forum as somebody who publishes sees it, with those that belong to it. */
const choice = (call: Call, forum: Forum, open: Forum[], uid = call.member?.uid ?? 0): object => ({
  ...forumRecord(call, forum),
  is_follow: flag(forum.members.has(uid)),
  child_list_three: open.filter(({ under }) => under === forum.id).map(other => choice(call, other, [], uid)),
})

function grouped(call: Call, open: Forum[], uid?: number) {
  const high = open.filter(({ under }) => !open.some(({ id }) => id === under))
  const names = [...new Set(high.map(({ group }) => group))]
  return names.map(name => ({
    name,
    child_list: high.filter(({ group }) => group === name).map(forum => choice(call, forum, open, uid)),
  }))
}

function toPublishIn(call: Call) {
  const open = call.site.community.forums.filter(forum => forum.publishes !== '4' && mayVisit(call, forum))
  const joined = open.filter(({ members }) => call.member && members.has(call.member.uid))
  const recent = joined.slice(0, 3).map(forum => choice(call, forum, open))
  return ok({
    list: [...(recent.length ? [{ name: '最近使用', child_list: recent }] : []), ...grouped(call, open)],
  })
}

const kindOf = ({ type, short }: { type: number; short: boolean }) => String(short ? 2 : type)

/** A post goes where its author could have written it. */
function toMoveTo(call: Call) {
  loggedIn(call)
  const post = postById(call, call.fields.tid)
  if (!post) return refuse('该帖子已被删除')
  const open = call.site.community.forums.filter(
    ({ id, members, publishes }) =>
      members.has(post.by) && publishes.split(',').includes(kindOf(post)) && !post.forums.includes(id),
  )
  return ok({ list: grouped(call, open, post.by) })
}

function move(call: Call) {
  loggedIn(call)
  const post = postById(call, call.fields.tid)
  const forum = forumById(call, call.fields.id)
  if (!post) return refuse('该帖子已被删除')
  if (!forum) return gone
  if (!administers(call, post.forums[0]) && post.by !== call.member?.uid) return refuse('没有权限移动该帖子')
  if (!mayPublish(call, forum)) return refuse('您在该版块没有发布权限')
  post.forums = [forum.id]
  return ok({ info: '操作成功' })
}

function classesOf(call: Call) {
  const forum = forumById(call, call.fields.forum_id)
  if (!forum) return gone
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
  if (Number(id) && !department) return { code: 200, msg: '部门不存在', data: '' }
  const people = wanted
    ? call.site.community.members.filter(
        ({ uid, nickname }) =>
          nickname.includes(wanted) && departments.some(({ members }) => members.includes(uid)),
      )
    : (department?.members ?? []).flatMap(uid => call.site.member(uid) ?? [])
  return ok({
    department: departments
      .filter(({ name, above }) => (wanted ? name.includes(wanted) : above === Number(id)))
      .map(({ id, name }) => ({ id, name })),
    user: pageOf(people, call.fields, 15).map(member => summaryOf(call, member)),
  })
}

export const goods = (
  [
    [801, '粗陶汤锅 3.5升', '168.00', 'dish'],
    [802, '五年新会陈皮 100克', '58.00', 'dish'],
    [803, '棉麻隔热手套', '25.00', 'wood'],
    [804, '折叠登山杖 一对', '139.00', 'mountains'],
    [805, '手冲咖啡壶 600毫升', '89.00', 'coffee'],
    [806, '猫抓板 瓦楞纸 大号', '19.90', 'cat'],
    [807, '黄铜书签，名字特别长，因为卖家把材质、尺寸和适合送给谁都写了进去', '36.00', 'books'],
    [808, '阳台育苗盆 六只装', '29.00', 'balcony'],
    [809, '轻便雨衣', '79.00', 'road'],
  ] satisfies [number, string, string, Subject][]
).map(([id, store_name, price, subject]) => ({
  id,
  store_name,
  price,
  image: photo(subject, 300, 300, id),
}))

export const columns = (
  [
    [701, '二十道老火汤，从洗锅讲起', 3, '19.90', 'dish'],
    [702, '给新手的街头摄影课', 0, '99.00', 'street'],
    [703, '睡前地理：十条河的故事', 2, '9.90', 'lake'],
    [704, '怎样读一张等高线地图', 1, '0.00', 'mountains'],
    [705, '一个人的厨房：三十天不重样的晚饭', 0, '0.00', 'dish'],
  ] satisfies [number, string, number, string, Subject][]
).map(([id, name, type, price, subject]) => ({
  id,
  name,
  type,
  price,
  category_id: 1,
  image: photo(subject, 300, 200, id),
}))

/** Members who have been here for a while have bought things. */
const ofMember = <Item>(call: Call, items: Item[]) => (loggedIn(call).level > 1 ? items : [])

/** What somebody who writes chooses from: forums, topics, departments and goods. */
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

  'vyapi/common/user_buy_product': call =>
    ok([...pageOf(ofMember(call, goods.slice(0, 4)), call.fields).map(product => [product]), []]),
  'ebapi/auth_api/get_cart_list': call =>
    ok({
      valid: ofMember(call, goods.slice(2)).map(productInfo => ({
        id: productInfo.id + 90_000,
        productInfo,
      })),
    }),
  'ebapi/store_api/get_user_collect_product': call =>
    ok(
      pageOf(
        ofMember(call, [...goods, ...goods.map(product => ({ ...product, id: product.id + 100 }))]).filter(
          ({ id }) => !call.site.givenUp.has(`${loggedIn(call).uid} ${id}`),
        ),
        call.fields,
      ).map(({ id, ...product }) => ({ ...product, pid: id, is_zg: flag(id % 10 === 6) })),
    ),
  'ebapi/column_api/send_thread_knowledge': call =>
    ok(ofMember(call, Number(call.fields.type) === 1 ? columns.slice(0, 2) : columns.slice(1))),
}
