import { setTimeout as wait } from 'node:timers/promises'
import { type Paths, ok, plainPath, refuse } from './call'
import { chatsOf } from './members/chats'
import { lineOf } from './line'
import { loginResult } from './members/login'
import { perSite, type Site } from './site'

/*
 * Calls that only the demo site has, for tests and developers. All are POST with a JSON body, below
 * /site/<name>/, and concern that site alone:
 *
 * demo/fault   {path, delay?, refuse?, status?, body?, done?, times?}  the next `times` calls of the path (all, when
 *              left out) answer after `delay` ms, refuse with a text, fail with a status, or answer with `body`; with
 *              `done` they have done their work all the same; without anything but `path` the path answers normally again
 * demo/answer   {path}              ends the `delay` of the path, also for calls that are waiting now
 * demo/line     {delay?, speed?}    films come `delay` ms late and share `speed` KB a second
 * demo/config   {...}               overlays fields of the site configuration; with `rewrites` see `manners.ts`
 * demo/calls    {path?}             the calls that came in: {method, path, headers, fields}
 * demo/paid     {order_id}          a payment app tells that an order has been paid there, by its latest bill
 *              or, with "1001-2", by its second
 * demo/ship     {order_id}          the shop sends a parcel that is paid for
 * demo/refund   {order_id}          the shop refunds an order
 * demo/video    a form with a file  takes a video as the cloud would
 * demo/login    {uid}               logs a member in, as a login call answers it
 * demo/certify  {uid, id, status}   decides on a member's application: 1 certified, -1 refused
 * demo/day      {days?}             moves the site days ahead (one, when left out), for signing in and tasks only
 * demo/appoint  {uid, fid, on}      makes a member a forum's administrator, or ends that
 * demo/channels {ids}               puts hidden channels on the home tab, too
 * demo/say      {from, to, content} one member writes to another, who hears it at once
 *
 * Every member of the seed can log in on the login page too: member 1 with 13800000001, member 12 with 13800000012,
 * all with the password "demo1234"; codes stand in the toast. Who is who: `seed/known.ts`.
 *
 * The addresses of some calls were chosen here, and a real back end has to use the same:
 * vyapi/user/getUserLanguage, vyapi/user/setUserLanguage {language}, vyapi/com/applyJoinForum {fid, reason, image},
 * vyapi/Commessage/atMeList {page, row}, vyapi/user/thirdPartyBindList, vyapi/user/unbindThirdAccount {type}, vyapi/user/weComBindByCode {code},
 * vyapi/user/sendCancellationCode {phone}, vyapi/user/submitCancellation {phone, quick_verify, type},
 * vyapi/dingding/dingding_login {code, from}, vyapi/user/iosBindPhone {phone, quick_verify, type, invite_code},
 * vyapi/user/qqAuthLogin and qqAuthBind {user_info, access_token}, vyapi/user/dingTalkLoginUrl {from},
 * vyapi/user/dingTalkBind {code}, vyapi/user/appleIdBind {info},
 * commonapi/rank/HotSearchRankList {page, row}, vyapi/common/search {keyword, fid, page, row},
 * vyapi/common/nav {type}, vyapi/common/invite_record {page}, vyapi/membership/get_membership_agreement,
 * columnapi/column_api/get_member_column
 */

interface Fault {
  path: string
  delay?: number
  refuse?: string
  status?: number
  body?: unknown
  done?: boolean
  times?: number
}

export interface SeenCall {
  method: string
  path: string
  headers: Record<string, string>
  fields: Record<string, unknown>
}

const faultsOf = perSite(() => [] as Fault[])
/** For each path, what ends the delay of its waiting calls. */
const delayEnds = perSite(() => new Map<string, AbortController>())
export const seenCalls = perSite(() => [] as SeenCall[])

async function holdBack(site: Site, path: string, delay: number) {
  const answer = delayEnds(site).get(path) ?? new AbortController()
  delayEnds(site).set(path, answer)
  // `ref: false`, so that a test can end before the delay does.
  await wait(delay, undefined, { ref: false, signal: answer.signal }).catch(() => {})
}

/** Makes a call fail as `demo/fault` has asked. Gives nothing when the path may answer normally. */
export async function failAsAsked(site: Site, path: string) {
  const faults = faultsOf(site)
  const fault = faults.find(fault => fault.path === path)
  if (!fault) return
  if (fault.times && --fault.times === 0) faults.splice(faults.indexOf(fault), 1)
  if (fault.delay) await holdBack(site, path, fault.delay)
  const { status = 200, refuse: text, body = text && refuse(text) } = fault
  const { done } = fault
  if (status !== 200)
    return { status, done, body: body ?? { code: status, msg: 'error', data: { info: '服务器繁忙' } } }
  return body === undefined ? undefined : { status, done, body }
}

export const developer: Paths = {
  'demo/fault': ({ site, fields }) => {
    const { path, ...wanted } = fields
    const fault: Fault = { ...wanted, path: plainPath(String(path)) }
    const others = faultsOf(site).filter(known => known.path !== fault.path)
    faultsOf(site).splice(0, Infinity, ...others, ...(Object.keys(wanted).length ? [fault] : []))
    return ok('')
  },
  'demo/answer': ({ site, fields }) => {
    const path = plainPath(String(fields.path))
    delayEnds(site).get(path)?.abort()
    delayEnds(site).delete(path)
    for (const fault of faultsOf(site)) if (fault.path === path) delete fault.delay
    return ok('')
  },
  'demo/line': ({ site, fields: { delay, speed } }) =>
    ok(Object.assign(lineOf(site), { delay: Number(delay) || 0, speed: Number(speed) || 0 })),
  'demo/config': ({ site, fields }) => ok(Object.assign(site.configuration, fields)),
  'demo/calls': ({ site, fields }) => {
    const path = fields.path && plainPath(String(fields.path))
    return ok(path ? seenCalls(site).filter(call => plainPath(call.path) === path) : seenCalls(site))
  },
  'demo/appoint': ({ site, fields: { uid, fid, on } }) => {
    const forum = site.forum(fid)
    if (!forum) return refuse('没有这个版块')
    forum.admins = [...forum.admins.filter(admin => admin !== Number(uid)), ...(on ? [Number(uid)] : [])]
    return ok('')
  },
  'demo/say': ({ site, fields }) =>
    ok(chatsOf(site).say(Number(fields.from), Number(fields.to), String(fields.content))),
  'demo/login': call => {
    const member = call.site.member(call.fields.uid)
    return member ? ok(loginResult(call, member)) : refuse('没有这个会员')
  },
}
