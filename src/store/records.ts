import { reactive, toRaw } from 'vue'
import { nextTime, tellsAll, timeOf } from '@/api/asked'
import { isRecord } from '@/api/habits'
import { isNamed, withoutWriter } from '@/api/nameless'
import { type Mark, marks, setMark } from '@/api/recordRules'
import type { CommentRecord, ForumRecord, PostRecord, TopicRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { getUserId } from '@/api/session'
import { phoneItem } from '@/kit/storage'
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
const swept = new FinalizationRegistry<string>(name => {
  if (!records.get(name)?.deref()) records.delete(name)
})
/** What the member has done last. Answers that were asked for before `until` may not tell it yet. */
const latest = new Map<string, { on: boolean; until: number }>()

/** What was deleted. Answers that were asked for before `until` may still have it: copies live for a month. */
const month = 30 * 86_400
const keptGone = phoneItem<[name: string, until: number][]>('gone')
const gone = new Map(keptGone.get())

const nameOf = (kind: Kind, id: Id) => `${kind}/${id}`

/** What lists and pages have told so far. */
export function known<K extends Kind>(kind: K, id: Id): Kinds[K] | undefined {
  const record = records.get(nameOf(kind, id))?.deref()
  return record && (reactive(record) as Kinds[K])
}

/** All records of one kind that are shown somewhere. */
export const allKnown = <K extends Kind>(kind: K) =>
  [...records.keys()].flatMap(name =>
    name.startsWith(`${kind}/`) ? (known(kind, name.slice(kind.length + 1)) ?? []) : [],
  )

/** What a list changes in a record, its author, its activity: fields that it leaves out, or empty, others have told. */
function toldByList(fresh: object, before: object, isWhole: boolean) {
  const told: Record<string, unknown> = { ...fresh }
  for (const [key, value] of Object.entries(told)) {
    const known: unknown = Reflect.get(before, key)
    if (isWhole && value === undefined && !key.startsWith('is_')) delete told[key]
    else if (isRecord(value) && isRecord(known))
      told[key] = { ...known, ...toldByList(value, known, isWhole) }
  }
  return told
}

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

/** Adds what an earlier answer has told. The member may have changed their marks since: those stay unknown. */
function fillIn(record: object, earlier: object) {
  for (const [key, value] of Object.entries(earlier))
    if (Reflect.get(record, key) === undefined && !marks.some(mark => key === `is_${mark}`))
      Reflect.set(record, key, value)
  if (tellsAll in earlier) Reflect.set(record, tellsAll, true)
}

/**
 * Takes in what has come, and gives the record that all lists, cards and pages share: show that one. What was asked for
 * earlier than that, such as the phone's copy, only fills in what nobody has told since.
 */
export function sharedRecord<K extends Kind, Fresh extends Kinds[K]>(kind: K, fresh: Fresh): Fresh {
  const name = nameOf(kind, fresh.id)
  const asked = timeOf(fresh)
  for (const mark of [...marks, 'top'] as const) {
    const news = newsOf(`${name} ${mark}`, asked)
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
  } else if (!asked || asked < timeOf(before)) {
    if (!(tellsAll in before)) fillIn(record, fresh)
  } else if (tellsAll in fresh) {
    // What it leaves out, the author has emptied. Lists of forums and topics tell more than their pages.
    if (written.has(kind)) for (const key in before) if (!(key in fresh)) Reflect.deleteProperty(record, key)
    Object.assign(record, fresh)
  } else Object.assign(record, toldByList(fresh, before, tellsAll in before))
  if (written.has(kind)) nameWriters(toRaw(record))
  return record as Fresh
}

/** The same for a list, without what was deleted since it was asked for. */
export const sharedRecords = <K extends Kind, Fresh extends Kinds[K]>(kind: K, fresh: Fresh[] = []) =>
  fresh
    .filter(one => timeOf(one) >= (gone.get(nameOf(kind, one.id)) ?? 0))
    .map(one => sharedRecord(kind, one))

/** Keeps in mind what the member has just done. The back end may take some seconds until its answers tell it. */
export function keepNews(name: string, on: boolean) {
  // It was taken back after their logout: the next member may have it.
  if (!on && !getUserId()) return
  latest.set(name, { on, until: nextTime() + 10_000 })
}
/** What the member has done since an answer was `asked` for. */
export function newsOf(name: string, asked: number) {
  const news = latest.get(name)
  return news && asked < news.until ? news.on : undefined
}

/** Notes that the member likes something, is a member of it, has pinned it, and the like; or no longer. */
export function noteMark<K extends Kind>(kind: K, record: Kinds[K], mark: Mark, on: boolean) {
  keepNews(`${nameOf(kind, record.id)} ${mark}`, on)
  setMark(record, mark, on)
}

/** Call it when something was deleted: every list then leaves it out, also one that the phone has kept. */
export function drop(kind: Kind, id: Id) {
  gone.set(nameOf(kind, id), nextTime() + 10_000)
  // Another window may have added some.
  const all = [...new Map([...(keptGone.get() ?? []), ...gone])]
  keptGone.set(
    all.filter(([, until]) => until > Date.now() - month * 1000),
    month,
  )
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
  gone.clear()
}
