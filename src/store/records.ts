import { reactive, toRaw } from 'vue'
import { isRecord } from '@/api/habits'
import { isNamed, withoutWriter } from '@/api/nameless'
import { type Mark, marks, setMark } from '@/api/recordRules'
import type { CommentRecord, ForumRecord, PostRecord, TopicRecord } from '@/api/records'
import { type Id, withUsual } from '@/api/reply'
import { getUserId } from '@/api/tokens'
import { emit } from './events'

export interface Kinds {
  post: PostRecord
  /** An activity in the shape of a post, under the activity's own id. */
  activity: PostRecord
  comment: CommentRecord
  'activity comment': CommentRecord
  topic: TopicRecord
  forum: ForumRecord
}
export type Kind = keyof Kinds

/** The one record of each post, comment, topic and forum. It is cleared away when nothing shows it any longer. */
const records = new Map<string, WeakRef<object>>()
const swept = new FinalizationRegistry<string>(name => records.get(name)?.deref() ?? records.delete(name))
/** Records that came with their own page, which tells more than lists. */
const whole = new WeakSet<object>()
/** Records that only the phone's copy has told so far: the member may have changed their marks on another phone. */
const old = new WeakSet<object>()
/** The marks of the last seconds: an answer that was on its way doesn't know of them. */
const latest = new Map<string, { on: boolean }>()

const nameOf = (kind: Kind, id: Id) => `${kind}/${id}`

/** What lists and pages have told so far. */
export function known<K extends Kind>(kind: K, id: Id): Kinds[K] | undefined {
  const record = records.get(nameOf(kind, id))?.deref()
  return record && (reactive(record) as Kinds[K])
}

export const isOld = (record: object) => old.has(reactive(record))

/** All records of one kind that are shown somewhere. */
export const allKnown = <K extends Kind>(kind: K) =>
  [...records.keys()].flatMap(name =>
    name.startsWith(`${kind}/`) ? (known(kind, name.slice(kind.length + 1)) ?? []) : [],
  )

/** What a list changes in a record, its author, its activity: fields that it leaves out, or empty, others have told. */
const toldByList = (fresh: object, before: object, isWhole: boolean): object =>
  Object.fromEntries(
    Object.entries(fresh).flatMap(([key, value]: [string, unknown]) => {
      if (isWhole && value === undefined && !key.startsWith('is_')) return []
      const told: unknown = Reflect.get(before, key)
      const isBoth = isRecord(value) && isRecord(told)
      return [[key, isBoth ? { ...told, ...toldByList(value, told, isWhole) } : value]]
    }),
  )

/** The kinds of records that somebody has written. */
const written = new Set<Kind>(['post', 'activity', 'comment', 'activity comment'])

/**
 * Puts in an empty writer where the answer has none, or an empty list: they have left the site. Takes out what was told
 * of a nameless one before anybody knew that they are.
 */
function nameWriters(record: { user?: unknown; nameless_id?: Id; comment?: CommentRecord[] }) {
  if (!record.user || Array.isArray(record.user)) record.user = { uid: 0, nickname: '', avatar: '' }
  if (!isNamed(record)) Object.assign(record, withoutWriter({ ...record }))
  record.comment?.forEach(nameWriters)
}

/**
 * Takes in what has come, and gives the record that all lists, cards and pages share: show that one. A "copy" of an
 * earlier visit only fills in what nobody has told since; what a "list" leaves empty, the "page" may know.
 */
export function sharedRecord<K extends Kind, Fresh extends Kinds[K]>(
  kind: K,
  fresh: Fresh,
  from: 'copy' | 'list' | 'page' = 'list',
): Fresh {
  const name = nameOf(kind, fresh.id)
  for (const mark of marks) {
    const news = newsOf(`${name} ${mark}`)
    if (news !== undefined) setMark(fresh, mark, news)
  }
  const before = records.get(name)?.deref()
  // Some lists don't say who is nameless, and name them.
  if (before && !isNamed(before) && Reflect.get(fresh, 'nameless_id') === undefined)
    for (const key of ['nameless_id', 'user', 'user_nickname'])
      Reflect.set(fresh, key, Reflect.get(before, key))
  const record = reactive(before ?? fresh)
  if (!before) {
    records.set(name, new WeakRef(toRaw(record)))
    swept.register(toRaw(record), name)
  } else if (from === 'list') Object.assign(record, toldByList(fresh, before, whole.has(record)))
  else if (from === 'page') {
    // What its page leaves out, the author has emptied. Lists of forums and topics tell more than their pages.
    if (written.has(kind)) for (const key in before) if (!(key in fresh)) Reflect.deleteProperty(record, key)
    Object.assign(record, fresh)
  } else if (!whole.has(record)) Object.assign(record, withUsual(fresh, before))
  if (from === 'page') whole.add(record)
  if (from !== 'copy') old.delete(record)
  else if (!before) old.add(record)
  if (written.has(kind)) nameWriters(toRaw(record))
  return record as Fresh
}

export const sharedRecords = <K extends Kind, Fresh extends Kinds[K]>(kind: K, fresh: Fresh[] = []) =>
  fresh.map(one => sharedRecord(kind, one))

/** Keeps in mind for some seconds what the member has just done. */
export function keepNews(name: string, on: boolean) {
  // It was taken back after their logout: the next member may have it.
  if (!on && !getUserId()) return
  const news = { on }
  latest.set(name, news)
  setTimeout(() => latest.get(name) === news && latest.delete(name), 10_000)
}
export const newsOf = (name: string) => latest.get(name)?.on

/** Notes that the member likes something, or is a member of it, and the like; or no longer. */
export function noteMark<K extends Kind>(kind: K, record: Kinds[K], mark: Mark, on: boolean) {
  keepNews(`${nameOf(kind, record.id)} ${mark}`, on)
  setMark(record, mark, on)
}

/** Call it when something was deleted: every list then leaves it out. */
export function drop(kind: Kind, id: Id) {
  const record = known(kind, id)
  if (record) emit('dropped', record)
}

/** Takes the member's marks out of a record and of all that it holds, such as its author. */
function takeMarks(record: object) {
  for (const [key, value] of Object.entries(record))
    if (typeof value === 'object' && value) takeMarks(value)
    else if (value && marks.some(mark => key === `is_${mark}`)) Reflect.set(record, key, 0)
}

/** Call it at a logout: no record is for the next member, and open pages show a guest what they have. */
export function forgetRecords() {
  for (const held of records.values()) takeMarks(reactive(held.deref() ?? {}))
  records.clear()
  latest.clear()
}
