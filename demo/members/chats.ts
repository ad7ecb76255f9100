import { randomUUID } from 'node:crypto'
import type { WebSocket } from 'ws'
import { type ChatMessage, knownPartners, seedChats } from '../seed/chats'
import { knownMembers } from '../seed/known'
import { perSite, type Site } from '../site'
import { isNew } from '../seed/members'
import { joinedAt } from './people'

/** The message server knows members by ids of its own. */
export const clientId = (uid: number) => 70_000 + uid
export const uidOf = (client: unknown) => Number(client) - 70_000

/** The messages between members, and the connections of their phones. */
class Chats {
  private messages = seedChats()
  private lastId = this.messages.length
  private readonly openIds = new Map<string, number>()
  private readonly lines = new Map<WebSocket, number>()
  /** The last message of a partner that a member has read or deleted. "1 3": member 1, partner 3. */
  private readonly read = new Map(
    this.messages
      .filter(({ from }) => from !== knownPartners.unread)
      .map(({ id, from, to }) => [`${to} ${from}`, id]),
  )
  private readonly deleted = new Map<string, number>()

  /** The id by which the message server knows a caller. */
  openId(uid: number) {
    const known = [...this.openIds].find(([, owner]) => owner === uid)?.[0]
    if (known) return known
    const made = randomUUID()
    this.openIds.set(made, uid)
    return made
  }
  owner = (openId: unknown) => this.openIds.get(String(openId))

  /** The messages of two members, the oldest first. */
  between(uid: number, partner: number) {
    const from = this.deleted.get(`${uid} ${partner}`) ?? 0
    return this.messages.filter(
      message =>
        message.id > from &&
        [`${uid} ${partner}`, `${partner} ${uid}`].includes(`${message.from} ${message.to}`),
    )
  }
  partnersOf(uid: number) {
    const others = this.messages.flatMap(({ from, to }) => (from === uid ? to : to === uid ? from : []))
    return [...new Set(others.reverse())].filter(partner => this.between(uid, partner).length)
  }
  unread = (uid: number, partner: number) =>
    this.between(uid, partner).filter(
      ({ id, from }) => from === partner && id > (this.read.get(`${uid} ${partner}`) ?? 0),
    ).length

  private mark(marks: Map<string, number>, uid: number, partner: number) {
    marks.set(`${uid} ${partner}`, this.lastId)
  }
  markRead = (uid: number, partner: number) => this.mark(this.read, uid, partner)
  remove = (uid: number, partner: number) => this.mark(this.deleted, uid, partner)

  say(from: number, to: number, content: string, picture = false): ChatMessage {
    const message = { id: ++this.lastId, from, to, content, picture, time: Date.now() }
    this.messages.push(message)
    const frame = {
      type: picture ? 'img' : 'say',
      from_client_id: clientId(from),
      content,
      // Only pictures are sent with an id.
      id: picture ? message.id : undefined,
    }
    for (const [line, uid] of this.lines) if (uid === to) line.send(JSON.stringify(frame))
    // This partner answers, so that a chat can be tried with one phone.
    if (to === knownPartners.answers)
      setTimeout(() => this.say(to, from, `收到：${picture ? '好图' : content}`), 1000).unref()
    if (to === helper && !this.between(from, to).some(({ content }) => content === awayText))
      setTimeout(() => this.say(to, from, awayText), 1000).unref()
    return message
  }
  /** Takes a message back. Members can do so with their own for five minutes. */
  recall(uid: number, id: number) {
    const message = this.messages.find(message => message.id === id && message.from === uid)
    if (!message || Date.now() - message.time > 300_000) return false
    this.messages = this.messages.filter(other => other !== message)
    return true
  }

  /** Connects a phone. It gets messages once it has said whose it is. */
  connect(line: WebSocket) {
    line.on('message', data => {
      const { type, open_id } = JSON.parse(String(data))
      const uid = type === 'login' && this.owner(open_id)
      if (uid) this.lines.set(line, uid)
    })
    line.on('close', () => this.lines.delete(line))
  }
}

export const chatsOf = perSite(site => {
  const chats = new Chats()
  for (const member of site.community.members)
    if (isNew(member)) chats.say(helper, member.uid, greeting).time = joinedAt(site, member)
  return chats
})

/** The member whom newcomers can ask. */
export const helper: number = knownMembers.admin
export const greeting = '你好，新朋友！签到页里有新手任务，做完可以领 50 积分'

/** What whoever writes to the helper gets at once. */
const awayText = '收到！工作日九点到六点，我会尽快回复。等不及的话，先看看首页的“帮助”。'

/** Sends the site's greeting to a new member. */
export const greet = (site: Site, uid: number) => chatsOf(site).say(helper, uid, greeting)
