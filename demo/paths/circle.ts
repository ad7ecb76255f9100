/*
 * Lets members found, change, give up and join circles. A circle that was asked for waits in a
 * list per site until approve takes it out and adds a forum with the same id, so looking one up or
 * saving it has to consider both places. Callers get the same shape either way, from approved for
 * forums and from requested for waiting circles. Saving schedules the approval, and giving up or
 * editing in the meantime makes that scheduled approval do nothing.
 */
import type { CircleFields } from '../../src/api/forums'
import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { forumById, forumRecord, forumsFor, isPaid } from '../community/forums'
import { askToJoin } from '../community/decisions'
import { joinRequests } from '../community/moderation'
import { tell } from '../members/notices'
import { photo, siteAddress } from '../pictures'
import type { Forum } from '../seed'
import { type Circle, circleClasses, circles, invitations } from '../seed/circles'
import { knownForums } from '../seed/known'
import { usualForum } from '../seed/forums'
import { perSite, type Site } from '../site'
import { soon } from '../time'
import { forbidden } from '../community/writing'

/** Circles that members have asked for and that aren't approved. */
const circlesOf = perSite(circles)

const gone = { code: 400, msg: '圈子不存在', data: '' }

/** The sizes of a circle's picture; one is drawn where its founder has given none. */
function logos(given = '', [subject, number]: Forum['photo']) {
  // An empty string counts as no picture too. The three sizes share one address.
  const logo = given || photo(subject, 196, 196, number)
  return { logo_src_pc_46: logo, logo_src_pc_68: logo, logo_src_pc_98: logo }
}

/** How somebody joins, by the circle's `property`. */
const joinings = ['open', 'asked', 'closed'] as const

function approved(call: Call, forum: Forum) {
  const record = forumRecord(call, forum)
  const { id, name, title, logo, summary, content, background_pc_1184_300, attribute, follow_count } = record
  // Looks for a request to join that is still open, which is_member reports as 2.
  const asked = joinRequests(call.site).some(({ uid, fid }) => uid === call.member?.uid && fid === forum.id)
  // The pid is the place of the class counted from 1, and empty for a group that isn't among the
  // classes. is_member is 1 for a member, 2 for somebody who has asked and 0 otherwise, also for
  // visitors.
  return {
    id,
    name,
    title,
    pid: circleClasses.indexOf(forum.group) + 1 || '',
    summary,
    logo,
    background: background_pc_1184_300,
    content,
    property: attribute,
    follow_count,
    status: 1,
    is_member: call.member && forum.members.has(call.member.uid) ? 1 : asked ? 2 : 0,
    ...logos(forum.logo, forum.photo),
  } satisfies Record<string, unknown> & Record<keyof CircleFields, unknown>
}

/**
 * The drawn picture depends on the circle's id, and approve gives the forum the same one, so the
 * picture stays the same after approval.
 */
const requested = (circle: Circle) => ({
  ...circle,
  is_member: 0,
  ...logos(circle.logo, ['fields', circle.id]),
})

function circleById(call: Call) {
  const { id } = call.fields
  const circle = circlesOf(call.site).find(circle => circle.id === Number(id))
  // Somebody else's waiting circle gets the same answer as one that doesn't exist, so its
  // existence isn't given away.
  if (circle) return circle.by === call.member?.uid ? ok(requested(circle)) : gone
  const forum = forumById(call, id)
  return forum ? ok(approved(call, forum)) : gone
}

function managed(call: Call) {
  const { uid } = loggedIn(call)
  // Counts circles that the caller administers; mere membership isn't enough.
  const forums = call.site.community.forums.filter(
    ({ madeByMember, admins }) => madeByMember && admins.includes(uid),
  )
  const own = circlesOf(call.site).filter(({ by }) => by === uid)
  return ok(pageOf([...forums.map(forum => approved(call, forum)), ...own.map(requested)], call.fields, 9))
}

/** The address of an uploaded picture, which comes as a path. */
const stored = (path: string) => path.replace(/^\//, siteAddress)

/** Makes a forum of a circle, unless it was given up or changed meanwhile. */
function approve(site: Site, circle: Circle) {
  // Finds the very object that was scheduled. An edit puts a new object in its place and giving up
  // removes it, so an older timer finds nothing, and only the latest version gets approved.
  const place = circlesOf(site).indexOf(circle)
  if (place < 0) return
  circlesOf(site).splice(place, 1)
  // Takes out what the forum holds under another name or not at all. What remains in written, such
  // as name, summary and pictures, is copied as it is.
  const { id, by, status, content: rules, pid, property, ...written } = circle
  // The order of the spreads matters: the usual values come first, the circle's own replace them,
  // and the fields below win over both. Pid 1 means the first class and an unknown one gives an
  // empty group. Property 0, 1 or 2 means open, asked or closed, and anything else open. The
  // founder starts as the only admin and member.
  site.community.forums.push({
    ...usualForum(),
    id,
    rules,
    ...written,
    photo: ['fields', id],
    group: circleClasses[pid - 1] ?? '',
    madeByMember: true,
    joining: joinings[property] ?? 'open',
    admins: [by],
    members: new Set([by]),
    others: 0,
    paidUntil: new Map(),
  })
  const content = `「${circle.name}」已经开放，去邀请朋友加入吧`
  tell(site, by, { title: '审核通过', content, route: 'forum', link_id: id })
}

function save(call: Call) {
  const { uid } = loggedIn(call)
  const { site, fields } = call
  const text = (name: string) => String(fields[name] ?? '')
  const id = Number(fields.id)
  if (!text('name')) return { code: 400, msg: '请填写名称', data: '' }
  // The spread keeps the details that refuse builds around the word, while the code is replaced
  // with 400, as in the other refusals here.
  if ((text('name') + text('title') + text('summary')).includes(forbidden))
    return { ...refuse('内容包含违规词', { is_ai: 1, word: forbidden }), code: 400 }
  // Nobody hears of a private circle because they have thought of the same name.
  const waiting = circlesOf(site).filter(({ by, property }) => by === uid || property !== 2)
  // Leaves out the circle being edited, so it may keep its name. For a new one the id is NaN or 0
  // and the name is compared with all of these.
  const taken = [...waiting, ...forumsFor(call)].some(other => other.id !== id && other.name === text('name'))
  if (taken) return { code: 400, msg: '名称已被使用，请换一个', data: '' }

  const written: Omit<CircleFields, 'logo' | 'background' | 'pid' | 'property'> = {
    name: text('name'),
    title: text('title'),
    summary: text('summary'),
    content: text('content'),
  }
  const pictures = { logo: stored(text('logo')), background: stored(text('background')) }
  // An approved circle is changed on the spot, without waiting for approval again.
  const forum = forumById(call, id)
  if (forum) {
    if (!forum.admins.includes(uid)) return { code: 400, msg: '没有权限', data: '' }
    const { content: rules, ...head } = written
    // A paid forum keeps its way of joining whatever the form says. An unknown property gives
    // undefined, and the assignment below then leaves joining alone.
    const joining = isPaid(forum) ? forum.joining : joinings[Number(fields.property)]
    const group = circleClasses[Number(fields.pid) - 1] ?? forum.group
    Object.assign(forum, head, { rules, group }, joining && { joining })
    // Other addresses are the drawn pictures that the form got.
    if (text('logo').startsWith('/')) forum.logo = pictures.logo
    if (text('background').startsWith('/')) forum.background = pictures.background
    return { code: 200, msg: '修改成功', data: '' }
  }
  const old = circlesOf(site).findIndex(other => other.id === id && other.by === uid)
  // An id that belongs neither to a forum nor to a waiting circle of the caller is refused.
  // Without an id, -1 simply means a new circle.
  if (id && old < 0) return gone
  const circle: Circle = {
    ...written,
    id: id || site.newId(),
    by: uid,
    pid: Number(fields.pid),
    ...pictures,
    property: Number(fields.property),
    status: 2,
  }
  // Splice cuts Infinity down to the length of the list, so a new circle is appended and nothing
  // removed. An edited one takes the place of its former version.
  circlesOf(site).splice(old < 0 ? Infinity : old, 1, circle)
  soon(() => approve(site, circle))
  return { code: 200, msg: '提交成功，请等待审核', data: '' }
}

function invitationOf({ fields }: Call) {
  const found = invitations[String(fields.code)]
  // An unknown code gives undefined, which the callers answer as an expired link.
  return found && { fid: found.fid, audit: flag(found.reviewed) }
}

function join(call: Call) {
  const { uid } = loggedIn(call)
  const invitation = invitationOf(call)
  const forum = forumById(call, invitation?.fid)
  if (!invitation || !forum) return { code: 400, msg: 'error', data: '邀请链接已失效' }
  // Comes before the other answers, so that a member who opens the link again isn't told that the
  // circle is full and makes no new request.
  if (forum.members.has(uid)) return { code: 200, msg: 'ok', data: '您已经是圈子成员' }
  if (forum.id === knownForums.guides) return { code: 400, msg: 'error', data: '圈子人数已满' }
  // Only leaves a request; the member isn't added here.
  if (invitation.audit) {
    askToJoin(call.site, { uid, fid: forum.id })
    return { code: 200, msg: '申请已提交，请等待审核', data: { fid: forum.id } }
  }
  forum.members.add(uid)
  return { code: 200, msg: '加入成功', data: { fid: forum.id } }
}

/** Circles: forums that members make for themselves. */
export const circle: Paths = {
  'vyapi/com/subareaForumPc': () => ok(circleClasses.map((name, index) => ({ id: index + 1, name }))),
  'vyapi/com/getCircleById': circleById,
  'vyapi/com/myCircles': managed,
  'vyapi/ucard/forumList': call => {
    // A login is needed only if no uid is given. The forums come from the caller's call, not from
    // that uid.
    const uid = Number(call.fields.uid) || loggedIn(call).uid
    const joined = forumsFor(call).filter(({ members }) => members.has(uid))
    return ok({ list: pageOf(joined, call.fields, 9).map(forum => approved(call, forum)) })
  },
  'vyapi/com/createUpdateCircle': save,
  'vyapi/com/abandonCircle': call => {
    const { uid } = loggedIn(call)
    const circles = circlesOf(call.site)
    // Finds only a waiting circle of the caller's own. An approved one has left this list and
    // can't be given up here.
    const index = circles.findIndex(({ id, by }) => id === Number(call.fields.id) && by === uid)
    if (index < 0) return gone
    circles.splice(index, 1)
    return { code: 200, msg: 'ok', data: '已放弃创建' }
  },
  'vyapi/com/check_invite_url': call => {
    const invitation = invitationOf(call)
    return invitation ? ok(invitation) : { code: 400, msg: 'error', data: '邀请链接已失效' }
  },
  'vyapi/com/activeInviteCode': join,
}
