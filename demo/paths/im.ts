/*
 * Plays two servers for private messages. Paths below `imapi/` use the site's login and its usual
 * replies; those below `im/` know the member by token and `open_id` and answer in the form of
 * done() and failed(). The app first gets its `open_id`, then uses it for the chat list, messages,
 * sending and recalling. Both sides share the chats kept by chatsOf, where members are numbers,
 * while clientId and uidOf translate to and from the ids the app sees.
 */
import type { ImPeople, ImUser } from '@/api/messageServer'
import { type Call, type Paths, flag, loggedIn, ok, pageOf, Refusal, refuse } from '../call'
import { chatsOf, clientId, uidOf } from '../members/chats'
import { hasBlocked, joinedAt, summaryOf } from '../members/people'
import { photo } from '../pictures'
import { knownPosts } from '../seed/known'
import { dateTime, timeText } from '../time'
import { forbidden } from '../community/writing'

// The same setting as the app's.
const accessToken = process.env.VITE_IM_ACCESS_TOKEN ?? 'tulip'

/** The form of the message server's answers. A refusal may also be inside `data`. */
const done = (data: object = {}) => ({ status: 1, info: '返回成功', data })
/**
 * Has the same shape as done(), so the app can read `status` and `info` without knowing which one
 * it got.
 */
const failed = (info: string) => ({ status: 0, info, data: {} })

/** Calls to the message server bring no login: it knows the member by the `open_id`. */
function caller({ site, fields }: Call) {
  // The owner is looked up only if the token matches. A wrong token, an unknown `open_id` and a
  // missing member all end in the same refusal. It is thrown, so callers can use the result
  // without a check.
  const uid = fields.access_token === accessToken && chatsOf(site).owner(fields.open_id)
  const member = uid && site.member(uid)
  if (!member) throw new Refusal(failed('登录已失效'))
  return member
}

/** A member, unless they have left the site. */
function personOf({ site }: Call, uid: number): ImUser | undefined {
  const member = site.member(uid)
  if (!member) return
  const { nickname, avatar } = summaryOf({ site }, member)
  return { id: clientId(uid), kyv_uid: uid, nickname, avatar }
}

/** "9:05", as the app writes it for what is sent now; with the day unless it is today. */
const chatTime = (time: number) => {
  // Today's 09:05 becomes "9:05". For another day the hour keeps its zero, and the day loses its
  // first five characters, the year and the dash.
  const [day = '', clock = ''] = dateTime(time).slice(0, 16).split(' ')
  return dateTime(Date.now()).startsWith(day) ? clock.replace(/^0/, '') : `${day.slice(5)} ${clock}`
}

function send(call: Call, content: string, picture: boolean) {
  // The order of the checks decides which reason is given when several apply. All of them come
  // before say(), so a refused message is not stored.
  const { uid, muted } = caller(call)
  const to = uidOf(call.fields.to_client_id)
  if (!call.site.member(to)) return failed('用户不存在')
  if (muted) return failed('您已被禁言')
  // From here on refusals travel inside a successful answer: the outer status stays 1 and the app
  // has to look into `data`. For a picture, `content` is its address, which passes the same check
  // for the forbidden word.
  if (hasBlocked(call.site, to, uid)) return done({ status: 0, info: '您已经被拉黑' })
  if (content.includes(forbidden)) return done({ is_ai: 1, info: '内容包含违规词', word: forbidden })
  const { id } = chatsOf(call.site).say(uid, to, content, picture)
  // Only a picture's id is told.
  return done(picture ? { id } : {})
}

/** Private messages: what the back end knows of them, and the message server below `im/`. */
export const im: Paths = {
  'imapi/account/getOpenId': call => ok(chatsOf(call.site).openId(loggedIn(call).uid)),
  'imapi/account/create_chat': call => {
    // Stores nothing: a chat exists once something is said. This only checks the partner and
    // translates the uid into the id that sending expects.
    const { uid } = loggedIn(call)
    const other = call.site.member(call.fields.to_uid)
    if (!other || other.disabled) return refuse('用户已被禁用')
    if (other.uid === uid) return refuse('不能和自己聊天')
    return ok({ to_uid_im: clientId(other.uid) })
  },
  'imapi/account/get_chat_message': call => {
    const member = loggedIn(call)
    return ok({
      register_message: {
        title: '欢迎加入澜汀社区',
        summary: '先去逛逛感兴趣的版块，遇到问题随时来问我。点这里看看新人指南。',
        image: [photo('fields', 1200, 675, 2)],
        bind_thread: knownPosts.guide,
        send_time: dateTime(joinedAt(call.site, member)).slice(0, 16),
      },
    })
  },
  'imapi/account/setImNoRead': call => {
    loggedIn(call)
    return ok('')
  },

  'im/public/api/login/chatInit': call => {
    const { uid } = caller(call)
    const chats = chatsOf(call.site)
    const chat = chats.partnersOf(uid).map(partner => {
      // The newest message is the last one, as between() gives them oldest first. It supplies the
      // preview, the time and the kind of the entry.
      const last = chats.between(uid, partner).at(-1)
      return {
        id: partner,
        users: clientId(partner),
        user: personOf(call, partner),
        update_time: timeText(last?.time ?? 0),
        last_chat: last?.content,
        contentType: last?.picture ? 'img' : 'text',
        no_read: chats.unread(uid, partner),
      }
    })
    return done({ chat })
  },
  'im/public/api/Message/getChatMessage': call => {
    const { uid } = caller(call)
    const { site, fields } = call
    const partner = uidOf(fields.id)
    // Opening a conversation is what marks it as read, whichever page is asked for.
    chatsOf(site).markRead(uid, partner)
    const [own, other] = [personOf(call, uid), personOf(call, partner)]
    const said = chatsOf(site).between(uid, partner)
    // The time is shown after a pause of more than five minutes, 300,000 ms, since the message
    // before. The first has none before it and is compared with 0, so it shows its time. This
    // needs the order from old to new, so the list is reversed only afterwards.
    const message = said.map(({ id, from, content, picture, time }, index) => ({
      id,
      content,
      contentType: picture ? 'img' : 'text',
      self: flag(from === uid),
      avatar: (from === uid ? own : other)?.avatar,
      date: chatTime(time),
      is_show_time: flag(time - (said[index - 1]?.time ?? 0) > 300_000),
      sendTime: time,
    }))
    // `other` is undefined once the partner has left the site. The messages stay readable, just
    // without that avatar.
    const user: ImPeople = {
      uid: { avatar: own?.avatar },
      to_uid: other && { avatar: other.avatar, kyv_uid: other.kyv_uid },
    }
    // Reversed so that page 1 holds the 20 newest messages and later pages go back in time.
    return done({ message: pageOf(message.reverse(), { page: fields.page, row: 20 }), user })
  },
  'im/public/api/Message/read_all': call => {
    const { uid } = caller(call)
    for (const partner of chatsOf(call.site).partnersOf(uid)) chatsOf(call.site).markRead(uid, partner)
    return done()
  },
  'im/public/api/Message/delete_chat': call => {
    // `chat_id` is the partner's uid, since the chat list sends that as the entry's `id`.
    chatsOf(call.site).remove(caller(call).uid, Number(call.fields.chat_id))
    return done()
  },
  'im/public/api/chat/onMessage_three_zero': call => send(call, String(call.fields.content), false),
  'im/public/api/chat/onmessage': call => send(call, String(call.fields.img_url), true),
  'im/public/api/chat/cancelMessage': call =>
    chatsOf(call.site).recall(caller(call).uid, Number(call.fields.id))
      ? { ...done(), info: '撤回成功' }
      : failed('只能撤回五分钟内的消息'),
}
