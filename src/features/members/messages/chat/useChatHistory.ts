import { ref, shallowRef, watch } from 'vue'
import { type ImMessage, type ImPeople, isRefusedByServer, serverReason } from '@/api/messageServer'
import { type Id, isOn } from '@/api/reply'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { goesOn, type ListStatus } from '@/ui/lists/usePagedList'
import { ownServer } from './askServer'
import { type ChatLine, lineIds, joinNewest, saidIn } from './chatLines'

const pageSize = 20
const mostPages = 5

/** The last messages of a chat, and its partner's name. */
export const seenChat = (partner: Id) =>
  keptUntilLogout<{ name?: string; lines?: ChatLine[] }>(`chat-${partner}`)

/**
 * The messages of a chat, the oldest first. New ones come while the member reads older ones, but the server counts its
 * pages from the newest. So each call works out which page comes next, and drops what is there already.
 */
export function useChatHistory(partner: Id) {
  const { askServer } = ownServer()
  const copy = seenChat(partner)
  const lines = ref(copy.get()?.lines ?? [])
  /** The partner's name. It doesn't come with their messages. */
  const name = ref(copy.get()?.name)
  watch(name, () => copy.add({ name: name.value }))

  const people = shallowRef<ImPeople>({})
  /** Whether there are older messages, and whether they are loading. */
  const status = ref<ListStatus>('more')
  /** Whether the newest messages have come. */
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  /** Why the last ones haven't come. */
  const reason = ref('')

  let broughtAt = 0

  /** By their ids the next run of the app tells what was said from the same words that are still unsent. */
  const keep = () => copy.add({ lines: lines.value.slice(-pageSize).filter(({ id }) => id !== undefined) })

  async function ask(page: number): Promise<ImMessage[] | undefined> {
    const reply = await askServer(({ chatHistory }) => chatHistory({ page, id: partner }))
    if (!reply || isRefusedByServer(reply)) return void (reason.value = serverReason(reply))
    people.value = reply.data?.user ?? people.value
    return reply.data?.message?.reverse() ?? []
  }

  /** Loads all messages that are new. Gives `false` when they don't come. */
  async function catchUp() {
    const said = saidIn(lines.value)
    const known = lineIds(lines.value)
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
      // After a long time there are too many: the chat begins anew, and the others load when the member reads back.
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
    const next = Math.floor(lineIds(lines.value).size / pageSize) + 1
    // New messages push old ones to later pages: a page may hold nothing new. After three such pages there are no more.
    for (let page = next; page < next + 3; page++) {
      const found = await ask(page)
      if (!found) return void (status.value = 'failed')
      // The chat has begun anew meanwhile: these messages don't belong there yet.
      if (lines.value[0]?.key !== first) return void (status.value = 'more')
      const known = lineIds(lines.value)
      const older = found.filter(({ id }) => !known.has(String(id)))
      lines.value = [...older.map(message => ({ ...message, key: String(message.id) })), ...lines.value]
      status.value = found.length < pageSize ? 'end' : 'more'
      if (older.length || status.value === 'end') return
    }
    status.value = 'end'
  }

  return {
    lines,
    name,
    people,
    status,
    state,
    reason,
    catchUp,
    loadOlder,
    /** Whether a text that is heard without an id is there already, since the newest messages have just come. */
    hasJustBrought: (content: string) =>
      Date.now() - broughtAt < 3000 &&
      lines.value
        .slice(-5)
        .some(line => line.id !== undefined && !isOn(line.self) && line.content === content),
    /** Adds a message. Gives the reactive one of the list. */
    add(line: ChatLine) {
      keep()
      lines.value.push(line)
      return lines.value.at(-1) ?? line
    },
    remove(key: string) {
      lines.value = lines.value.filter(line => line.key !== key)
    },
    /** Call it when the member leaves the chat: keeps only the last messages, also for after a restart. */
    leave() {
      const last = lines.value.slice(-pageSize)
      lines.value = lines.value.filter(line => line.unsent || last.includes(line))
      status.value = 'more'
      state.value = 'loading'
      keep()
    },
  }
}
