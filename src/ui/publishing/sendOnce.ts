import { hasSameWords, isAlike } from '@/api/alike'
import {
  type Id,
  isLost,
  isOk,
  isSameId,
  lostReply,
  mayBeDone,
  noReply,
  okReply,
  partOf,
  type RawNumber,
  type Reply,
} from '@/api/reply'
import { forAsker } from '@/api/session'
import { siteNow } from '@/api/siteClock'
import { ask, toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { stayed } from '@/kit/navigation'
import { isSame } from '@/store/mergeChanges'

/** Something of the member's own, as the list of its place tells it. */
export interface Own {
  id: Id
  title?: string
  content?: string
  /** The addresses of its pictures. */
  image?: string[]
  /** When it was made, in seconds. Missing for what nobody can change. */
  made?: RawNumber
}
/** Asks for the member's latest things of one kind in the place where a new one will stand. */
export type Place = () => Promise<Reply<Own[]>>

/** Something new that has gone out, for as long as nobody knows what has become of it. */
export interface Sent {
  body: { title?: string; content?: string; image?: string }
  /** What stood there before. */
  before?: Id[]
  /** When it was on its way, in ms of the site's clock. Missing once somebody has looked in vain. */
  time?: [from: number, until: number]
}

/**
 * What has come of something that was sent: it is the member's own, wasn't there before, and has the words that were sent.
 * When those have been changed since, it was made while it was on its way.
 */
export function arrivedIn(own: Own[], { body, before = [], time }: Sent) {
  const hasWords = [body.title, body.content].some(text => !hasSameWords(text, ''))
  const isIt = ({ title, content, image }: Own) =>
    hasSameWords(title, body.title) &&
    hasSameWords(content, body.content) &&
    // Those of long posts are in their text.
    (hasWords || !image || !body.image || isAlike(image, JSON.parse(body.image)))
  const fresh = own.filter(one => !before.some(id => isSameId(id, one.id)))
  const found = fresh.filter(isIt)
  if (found.length || !time) return found
  const [from, until] = time.map(moment => moment / 1000)
  return fresh.filter(({ made = 0 }) => Number(made) >= from - 1 && Number(made) <= until + 1).slice(-1)
}

/** Asks again for some seconds while no answer comes: a network that has just failed is mostly back in a moment. */
export async function insist<Data>(ask: () => Promise<Reply<Data>>): Promise<Reply<Data>> {
  for (const end = Date.now() + 3000; ; await wait(1000)) {
    const reply = await forAsker(() => Promise.race([ask(), wait(8000).then(() => lostReply)]))
    if (!isLost(reply) || Date.now() > end) return reply
  }
}

const tell = (words: string) => toast(words, { duration: 8000, holds: 3000 })

interface Sending<Answer> {
  place: Place
  /** Keeps what goes out on the phone, until it is known what has become of it. */
  note: (sent?: Sent) => void
  send: () => Promise<Reply<Answer>>
  /** What the member reads when it stands there twice: browsers repeat what a broken connection hasn't answered. */
  ifTwice?: string
}

/**
 * Sends something new, such as a post. Without a sure answer it looks at once whether it has arrived: by now nobody has
 * changed its words.
 */
export async function sendNew<Answer>(
  body: Sent['body'],
  { place, note, send, ifTwice }: Sending<Answer>,
): Promise<Reply<Answer | undefined>> {
  const found = await place()
  // Without knowing what was there before, any older one would pass for this one.
  if (isLost(found)) return lostReply
  const before = isOk(found) ? found.data.map(({ id }) => id) : []
  const from = siteNow()
  note({ body, before, time: [from, from] })
  const reply = await send()
  const arrived = (now: Promise<Reply<Own[]>>) => partOf(now, own => arrivedIn(own, { body, before }))
  if (isOk(reply)) {
    // Nobody waits for this.
    if (ifTwice) void arrived(place()).then(now => isOk(now) && now.data.length > 1 && tell(ifTwice))
    return reply
  }
  note(mayBeDone(reply) ? { body, before, time: [from, siteNow()] } : undefined)
  if (!mayBeDone(reply)) return reply
  const now = await arrived(insist(place))
  if (isOk(now) && now.data.length) return okReply(undefined)
  // It may still be on its way. What is made from now on is another one, unless it has the same words.
  if (isOk(now)) note({ body, before })
  return reply
}

/** What is kept with a comment until the back end has taken it. */
export interface SentOnce {
  sent?: Sent
}

/**
 * Sends a comment, which nobody can edit afterwards. The last one may have arrived since it was sent: if the member has
 * written something else by now, they are asked whether they want both. Gives nothing when they don't.
 */
export async function sendOnce(
  written: SentOnce,
  body: Sent['body'],
  { place, send }: Pick<Sending<unknown>, 'place' | 'send'>,
): Promise<Reply | undefined> {
  const isHere = stayed()
  const { sent: last } = written
  const now = last && (await place())
  if (now && isLost(now)) return lostReply
  if (last && now && isOk(now) && arrivedIn(now.data, last).length) {
    if (isSame(last.body, body)) return okReply(undefined)
    if (!isHere()) return noReply('上一条已经发布，新写的内容已保留')
    if (!(await ask({ content: '上一条已经发布，确定再发一条吗？', confirmText: '再发一条' })))
      return undefined
  }
  const reply = await sendNew(body, { place, send, note: sent => void (written.sent = sent) })
  // Whoever has written the next one meanwhile isn't asked about this one.
  if (isOk(reply)) written.sent = undefined
  return reply
}
