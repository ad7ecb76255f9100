import { ref, shallowRef } from 'vue'
import { type ImMessage, type ImUser, isRefusal } from '@/api/messageServer'
import { type Id, isOn } from '@/api/reply'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { goesOn, type ListStatus } from '@/ui/lists/usePagedList'
import { askServer } from './askServer'
import { type ChatLine, idsOf, joinNewest, saidIn } from './chatLines'

const pageSize = 20
const mostPages = 5

/**
 * What two members have said, oldest first. It grows at both ends, while the server counts its pages from the newest
 * message: where to go on is worked out anew each time, and what comes twice is left out.
 */
export function useChatHistory(partner: Id) {
  const copy = keptUntilLogout<ChatLine[]>(`chat-${partner}`)
  const lines = ref(copy.get() ?? [])

  const people = shallowRef<{ uid?: ImUser; to_uid?: ImUser }>({})
  /** Of the older messages. */
  const status = ref<ListStatus>('more')
  /** The newest messages are there, or couldn't be had. */
  const state = ref<'loading' | 'ready' | 'failed'>('loading')

  let broughtAt = 0

  async function ask(page: number): Promise<ImMessage[] | undefined> {
    const reply = await askServer(({ chatHistory }) => chatHistory({ page, id: partner }))
    if (!reply || isRefusal(reply)) return
    people.value = reply.data?.user ?? people.value
    return reply.data?.message?.reverse() ?? []
  }

  /** Asks for the newest messages, as far back as there are new ones. False when they don't come. */
  async function catchUp() {
    const said = saidIn(lines.value)
    const known = idsOf(lines.value)
    let newest: ImMessage[] = []
    for (let page = 1; ; page++) {
      const found = await ask(page)
      if (!found) {
        state.value = 'failed'
        return false
      }
      newest = [...found, ...newest]
      const isWhole = found.length < pageSize
      if (isWhole) status.value = 'end'
      if (isWhole || !said.size || found.some(({ id }) => known.has(String(id)))) break
      // After a long time away the chat begins anew, and the rest follows when it is read.
      if (page === mostPages) {
        status.value = 'more'
        break
      }
    }
    lines.value = joinNewest(lines.value, newest, said)
    broughtAt = Date.now()
    state.value = 'ready'
    return true
  }

  async function loadOlder() {
    if (state.value !== 'ready' || !goesOn(status.value)) return
    status.value = 'loading'
    const first = lines.value[0]?.key
    const next = Math.floor(idsOf(lines.value).size / pageSize) + 1
    // Newer messages push known ones over to the next page; a server that repeats itself has no more.
    for (let page = next; page < next + 3; page++) {
      const found = await ask(page)
      if (!found) return void (status.value = 'failed')
      // The chat has begun anew meanwhile: they don't join it.
      if (lines.value[0]?.key !== first) return void (status.value = 'more')
      const known = idsOf(lines.value)
      const older = found.filter(({ id }) => !known.has(String(id)))
      lines.value = [...older.map(message => ({ ...message, key: String(message.id) })), ...lines.value]
      status.value = found.length < pageSize ? 'end' : 'more'
      if (older.length || status.value === 'end') return
    }
    status.value = 'end'
  }

  return {
    lines,
    people,
    status,
    state,
    catchUp,
    loadOlder,
    /** A text that is heard without its id may stand there already, when the newest have just come. */
    hasJustBrought: (content: string) =>
      Date.now() - broughtAt < 3000 &&
      lines.value
        .slice(-5)
        .some(line => line.id !== undefined && !isOn(line.self) && line.content === content),
    /** Gives the line as the list holds it. */
    add(line: ChatLine) {
      lines.value.push(line)
      return lines.value.at(-1) ?? line
    },
    remove(key: string) {
      lines.value = lines.value.filter(line => line.key !== key)
    },
    /** The member leaves the chat: next time it begins with its end, also after a restart. */
    rest() {
      lines.value = lines.value.slice(-pageSize)
      status.value = 'more'
      state.value = 'loading'
      copy.set(lines.value.filter(({ id }) => id !== undefined))
    },
  }
}
