/*
 * Enrols members in activities, shows them their tickets, and lets tickets be checked by code.
 * `takeEnrolment` refuses or collects the fee, and its `settle` step calls `enrol` with the
 * answers to the activity's form. The later calls read what `tickets` returns: `ownTicket` finds a
 * ticket by activity and member, `ticketOf` by its code. A ticket counts as checked once `used` is
 * set, which `sure_check_code` does, and the counts and lists of checks are built from that field.
 */
import {
  type Activity,
  activities,
  activityById,
  activityPage,
  activityRecord,
  placesOf,
} from '../community/activities'
import { type Call, flag, loggedIn, ok, pageOf, type Paths, refuse } from '../call'
import { makeOrder } from '../shop/cashier'
import { addEntry, canPay } from '../shop/money'
import { summaryOf } from '../members/people'
import { enrol, formOf, type Ticket, tickets } from '../community/tickets'
import { dateTime } from '../time'

/** A refusal that looks like a success. */
const refuseEnrolment = (info: string) => ok({ status: 0, info })

/**
 * Describes the offer to pay part of the fee with points, or gives undefined if the activity has
 * none. A guest is told that the points do not suffice. The `can_money` of 1 has to match the one
 * yuan that `takeEnrolment` takes off.
 */
function deductionOf({ site, member }: Call, { event: { deduction: points } }: Activity) {
  if (!points) return
  const isEnough = !!member && canPay(site, member, { score1: points })
  return {
    score_name: '积分',
    is_allow: flag(isEnough),
    can_money: 1,
    can_integral: points,
    deduction_ratio: points,
    max_money: 5,
    hint_text: isEnough ? '' : '您的积分不足，',
  }
}

function takeEnrolment(call: Call) {
  const member = loggedIn(call)
  const { site, fields } = call
  const found = activityById(site, fields.event_id)
  if (!found) return refuse('活动不存在')
  const { event, post } = found
  // From here on refusals go through `refuseEnrolment`, an ok answer with status 0, while an
  // unknown activity gets a plain `refuse`.
  if (event.enrolled.has(member.uid)) return refuseEnrolment('您已报名')
  if (event.closed) return refuseEnrolment('没有权限报名')
  if (event.enrolled.size >= placesOf(event)) return refuseEnrolment('名额已满')
  // Keeps only fields that the form declares; one left blank is stored as an empty string, and
  // form items without a `field` are skipped.
  const answers = Object.fromEntries(
    formOf(found).flatMap(({ field }) => (field ? [[field, String(fields[field] ?? '')]] : [])),
  )
  // Shared by both ways of paying: it is handed uncalled to `makeOrder` when there is an order,
  // and called directly below when there is none.
  const settle = () => enrol(site, found, member.uid, answers)
  const title = { event: { title: post.title } }

  const { yuan = 0, tokens = 0, score1 = 0 } = event.fee ?? {}
  const points = Number(fields.is_deduction) === 1 && event.deduction
  // With a fee of 20 yuan, a deduction of 100 and `is_deduction` 1, the price is 19 yuan and 100
  // `score1`.
  const price = { yuan: yuan - (points ? 1 : 0), tokens, score1: score1 + (points || 0) }
  // Tests the fee before the deduction, so a fee of 1 yuan reduced to 0 still goes through an
  // order and its points are part of the price.
  if (yuan || tokens) {
    const order = makeOrder(call, {
      kind: 'activity',
      key: `event ${event.id} ${JSON.stringify(price)}`,
      title: post.title,
      prices: [price],
      settle,
    })
    return ok({ status: 1, info: '请完成支付', order_id: order.id, ...title })
  }
  // A fee in points alone needs no order. The balance is tested before the entry is booked, and
  // the member is enrolled last, so a refusal here leaves nothing changed.
  if (score1 && !canPay(site, member, { score1 })) return refuseEnrolment('积分不足')
  if (score1) addEntry(site, member, { score1: -score1 }, { info: `报名 ${post.title}` })
  settle()
  return ok({ status: 1, info: '报名成功', ...title })
}

/**
 * Joins the form with the stored answers. A question that the ticket has no answer for gets an
 * empty string.
 */
const answersOf = (activity: Activity, ticket: Ticket) =>
  formOf(activity).flatMap(item =>
    item.field
      ? { ...item, content: ticket.answers[item.field] ?? '', create_time: dateTime(ticket.time) }
      : [],
  )

/**
 * Gives something falsy if either the activity or the ticket is not found, so callers need a
 * single test.
 */
function ownTicket(call: Call) {
  const { uid } = loggedIn(call)
  const activity = activityById(call.site, call.fields.event_id)
  const ticket = tickets(call.site).find(({ event, uid: of }) => event === activity?.event.id && of === uid)
  return activity && ticket && { activity, ticket }
}

function ticketOf(call: Call) {
  loggedIn(call)
  // Spaces around a typed code are dropped, so " A1 " finds "A1".
  const ticket = tickets(call.site).find(({ code }) => code === String(call.fields.code).trim())
  const activity = ticket && activityById(call.site, ticket.event)
  return activity && { ticket, activity }
}

const unknownCode = refuse('核销码不存在')
/**
 * An empty string means that the ticket can be checked. `invalid` is tested first, so a ticket
 * both invalid and used is reported as invalid.
 */
const problemOf = ({ used, invalid }: Ticket) => {
  if (invalid) return '该凭证已失效'
  return used ? '该凭证已核销' : ''
}

/** The activities whose tickets the caller checks: their own, or all for the site's administrators. */
const watched = (call: Call) => {
  const { uid, admin } = loggedIn(call)
  return activities(call.site).filter(({ post }) => admin || post.by === uid)
}
/**
 * Returns the checked tickets of one activity as copies, with `used` repeated so that its type is
 * no longer optional for the callers.
 */
const entriesOf = ({ site }: Call, id: unknown) =>
  tickets(site).flatMap(ticket =>
    ticket.event === Number(id) && ticket.used ? { ...ticket, used: ticket.used } : [],
  )

/** Enrolling in activities, and checking tickets at the door. */
export const enrolment: Paths = {
  'vyapi/event/enroll_event': call => {
    const { uid } = loggedIn(call)
    const found = activityById(call.site, call.fields.id)
    const content = call.site.accounts.find(account => account.uid === uid)?.phone
    // Fills in the member's own phone number on the form item named `mobile`; the other items pass
    // unchanged.
    const datum = found && formOf(found).map(item => (item.field === 'mobile' ? { ...item, content } : item))
    return found
      ? ok({ datum, deduction: deductionOf(call, found), event: activityPage(call, found) })
      : refuse('活动不存在')
  },
  'vyapi/event/enroll': takeEnrolment,
  'vyapi/event/get_enroll_info': call => {
    const own = ownTicket(call)
    return own ? ok(answersOf(own.activity, own.ticket)) : refuse('您还没有报名该活动')
  },
  'vyapi/event/get_check_code': call => {
    const own = ownTicket(call)
    if (!own) return refuse('您还没有报名该活动')
    const { ticket, activity } = own
    return ok({
      code: ticket.code,
      event: activity.post.title,
      user: { nickname: loggedIn(call).nickname },
      create_time: dateTime(ticket.time),
      is_invalid: flag(ticket.invalid),
      is_check: flag(ticket.used),
    })
  },

  'vyapi/event/is_my_check': call => ok({ is_show: flag(watched(call).length) }),
  'vyapi/event/my_check': call => {
    const isOver = call.fields.type === 'end'
    // The comparison with the time is made first, then matched with `isOver`: "end" gives
    // activities already over, any other type those that are not.
    const found = watched(call).filter(({ event }) => event.to < Date.now() === isOver)
    return ok({
      data: pageOf(found, call.fields).map(activity => ({
        ...activityRecord(call, activity),
        check_count: entriesOf(call, activity.event.id).length,
      })),
    })
  },
  'vyapi/event/get_check_num': call => {
    const { uid } = loggedIn(call)
    const all = entriesOf(call, call.fields.event_id)
    // `now` counts the caller's own checks and `all` everyone's: five checked tickets, two of them
    // by the caller, give 2 and 5.
    return ok({ now: all.filter(({ used }) => used.by === uid).length, all: all.length })
  },
  'vyapi/event/get_check_list': call => {
    const { uid } = loggedIn(call)
    // Anything but "my" lists the checks of everyone, the latest first.
    const all = entriesOf(call, call.fields.event_id)
      .filter(({ used }) => call.fields.type !== 'my' || used.by === uid)
      .sort((one, other) => other.used.time - one.used.time)
    return ok({
      data: pageOf(all, call.fields).map(({ code, uid: of, used }) => ({
        code,
        user: call.site.member(of)?.nickname ?? '',
        check_user: call.site.member(used.by)?.nickname ?? '',
        check_time: dateTime(used.time),
      })),
    })
  },

  'vyapi/event/inspect_code': call => {
    // Only tests the code and changes nothing; `sure_check_code` makes the same tests again before
    // it marks the ticket.
    const found = ticketOf(call)
    const problem = found && problemOf(found.ticket)
    if (!found) return unknownCode
    return problem ? refuse(problem) : ok({ info: '' })
  },
  'vyapi/event/check_code': call => {
    // Shows used and invalid tickets too, as `problemOf` is not asked here. `check_user` stays an
    // empty object until the ticket is checked.
    const found = ticketOf(call)
    if (!found) return unknownCode
    const { activity, ticket } = found
    const { start_time, end_time, address, detailed_address } = activityPage(call, activity)
    const holder = call.site.member(ticket.uid)
    return ok({
      event: { title: activity.post.title, start_time, end_time, address, detailed_address },
      check_user: ticket.used ? { nickname: call.site.member(ticket.used.by)?.nickname } : {},
      user: holder && {
        avatar: summaryOf(call, holder).avatar,
        nickname: holder.nickname,
        add_time: dateTime(ticket.time),
      },
      datum: answersOf(activity, ticket),
    })
  },
  'vyapi/event/sure_check_code': call => {
    const found = ticketOf(call)
    const problem = found && problemOf(found.ticket)
    if (!found) return unknownCode
    if (problem) return refuse(problem)
    // Once this is set, `problemOf` reports the ticket as used, so it cannot be checked a second
    // time.
    found.ticket.used = { by: loggedIn(call).uid, time: Date.now() }
    return ok({ info: '核销成功' })
  },
}
