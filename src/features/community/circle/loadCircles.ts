import { type CircleRecord, myCircles, ucardForumList } from '@/api/forums'
import { isOk, okReply, partOf, type Reply } from '@/api/reply'

/** A page with fewer circles is the last one. */
const full = 9

async function allOf(ask: (page: number) => Promise<Reply<CircleRecord[]>>): Promise<Reply<CircleRecord[]>> {
  const all = new Map<string, CircleRecord>()
  for (let page = 1; ; page++) {
    const reply = await ask(page)
    if (!isOk(reply)) return reply
    const before = all.size
    for (const circle of reply.data) all.set(String(circle.id), circle)
    if (reply.data.length < full || all.size === before) return okReply([...all.values()])
  }
}

/** All that the member has joined. */
export const loadJoined = () => allOf(page => partOf(ucardForumList({ page }), ({ list = [] }) => list))

/** All circles that the member manages or has asked for. */
export const loadManaged = () => allOf(page => myCircles({ page }))
