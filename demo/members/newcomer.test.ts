// @vitest-environment node
import { expect, it } from 'vitest'
import { type CallSite, freshSite } from '../callSite'
import { encipher } from '../cipher'
import { commentsOn } from '../community/comments'
import { questionnairesOf } from '../community/questionnaires'
import { tickets } from '../community/tickets'
import { knownCourses, knownMembers } from '../seed/known'
import { goodsOf } from '../shop/goods'
import { reviewsOf } from '../shop/reviews'

const points = async (call: CallSite) => (await call('vyapi/user/infoGet')).data.score1
/**
 * Counts of new replies, likes and followers, in this order, then the flag of the messages.
 */
const unread = async (call: CallSite) => {
  const { data } = await call('vyapi/Commessage/message_index')
  return [data.reply_count, data.support_count, data.follow_count, data.message.is_read]
}

it('gives a new member a life of their own, and pays what it promises', async () => {
  const site = freshSite()
  const inviter = await site.as(knownMembers.forumAdmin)
  const before = await points(inviter)
  const { code: invite_code } = (await inviter('vyapi/user/getInviteCode')).data
  const phone = encipher('13912345678')
  const guest = await site.as()
  // The answer's text contains the code as six digits, so the test can register with it at once.
  const [verify] = (await guest('vyapi/user/quickVerify', { phone })).data.match(/\d{6}/)
  const { data } = await guest('vyapi/User/quickRegister', { phone, verify, type: 'mobile', invite_code })
  const { uid } = data.user
  // The 20 is forInvitation, credited when somebody registers with the inviter's code.
  expect(await points(inviter)).toBe(before + 20)

  const call = await site.as(uid)
  expect(await unread(call)).toEqual([0, 0, 0, 1])
  // Members of the first day are shown 23 invited friends; a new one must start with none.
  expect((await call('vyapi/user/invite_message')).data).toMatchObject({ count: 0, score: 0 })
  for (const other of [3, 5, 6]) await call('vyapi/user/follow', { uid: other })
  await call('vyapi/user/updateAvatar', { file: 'iVBORw0KGgo=' })
  await call('vyapi/user/editCard', { signature: '新来的' })
  // Three follows, a picture and a signature bring 50 points together.
  expect(await points(call)).toBe(50)

  const src = 'http://localhost/public/upload/lake-3-1200x800.jpg'
  const post = { type: 1, title: '第一篇', content: `<p>大家好</p><p><img src="${src}"></p>` }
  await call('vyapi/com/sendThread', post)
  const [mine] = (await call('vyapi/user/myPost', { uid, type: 0 })).data.list
  // The picture was sent just as an img tag within the content, and the list must still return it
  // as the post's image.
  expect(mine.image).toMatchObject([{ image: src }])
  const other = await site.as(knownMembers.member)
  const like = () => other('vyapi/common/doSupport', { model: 'thread', row: mine.post_id })
  // doSupport toggles: this call likes the post, and the same call further down takes the like
  // back.
  await like()
  await other('vyapi/user/follow', { uid })
  expect(await unread(call)).toEqual([0, 1, 1, 1])
  const notices = async () => (await call('vyapi/Commessage/messageSupport')).data
  expect(await notices()).toMatchObject([{ user: { uid: knownMembers.member }, post: { tid: mine.id } }])
  // Fetching the like notices has cleared their count but left that of the followers alone.
  expect(await unread(call)).toEqual([0, 0, 1, 1])
  await like()
  // With the like withdrawn no notice is left, and the data is then null, not an empty list.
  expect(await notices()).toBeNull()
})

it('adds the points that come with a course, and takes them back with it', async () => {
  const call = await freshSite().as(knownMembers.member)
  // Read first, because the test checks the gain of 30 and the return to this value, not a fixed
  // total.
  const before = await points(call)
  // The steps can't be reordered: the cart's id is needed for the order key, and the key,
  // enciphered, for the order that is paid and refunded.
  const { cartId } = (await call('columnapi/auth_api/now_buy_zg', { productId: knownCourses.column })).data
  const { orderKey } = (await call('columnapi/auth_api/cacheorder', { cartId })).data
  const { result } = (await call('columnapi/auth_api/create_zg_order', { midkey: encipher(orderKey) })).data
  await call('demo/paid', { order_id: result.orderId })
  expect(await points(call)).toBe(before + 30)
  await call('demo/refund', { order_id: result.orderId })
  expect(await points(call)).toBe(before)
})

it('has done nothing in the name of members who have just come', () => {
  const { site } = freshSite()
  const comments = site.community.posts.flatMap(post => (post.guests ? commentsOn(site, post) : []))
  // Each list is reduced to plain uids, whether its source holds them as by, uid or a set of
  // members, so that one loop can check them.
  const doers = {
    submissions: questionnairesOf(site).flatMap(({ submissions }) => submissions.map(({ by }) => by)),
    tickets: tickets(site).map(({ uid }) => uid),
    comments: comments.map(({ by }) => by),
    reviews: goodsOf(site).flatMap(item => reviewsOf({ site }, item).map(({ uid }) => uid)),
    forums: site.community.forums.flatMap(({ members }) => [...members]),
  }
  // The list's name goes along as the message, to show which of the five failed.
  for (const [what, uids] of Object.entries(doers))
    for (const uid of [knownMembers.newcomer, knownMembers.unbound]) expect(uids, what).not.toContain(uid)
})
