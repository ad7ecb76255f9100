import { shallowReactive } from 'vue'
import type { EventRecord } from '@/api/activities'
import type { BoxRecord, DrawRecord } from '@/api/boxes'
import type { GroupOffer, SaleGoods } from '@/api/offers'
import type { EditablePost, GoodsRecord, PostRecord, SelectedForum } from '@/api/records'
import { type Id, isSameId } from '@/api/reply'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { MoneyShop, ShopName } from '@/api/shops'
import { getUserId, watchMember } from '@/api/session'
import type { QqProof } from '@/kit/loginApps'
import type { PickedVideo } from '@/kit/media'
import { phoneItem } from '@/kit/storage'

type Records = {
  post: PostRecord
  /** A member, by their id on the message server. */
  chat: { id: Id; nickname?: string }
  activity: EventRecord | PostRecord
  box: BoxRecord
  draw: DrawRecord
  'group offer': GroupOffer
  /** What a group buys, by the id of the group. */
  group: GroupOffer
  'flash sale': SaleGoods
  'points order': PointsOrderRecord
  /** A post or draft that an editor goes on with. */
  'edited post': EditablePost
  /** Where the next post is published, by its kind. */
  'chosen forum': Partial<SelectedForum>
  /** Picked before the editor opened: local addresses. */
  'picked pictures': string[]
  'picked video': PickedVideo
  /** What QQ has just said about the member. */
  'QQ proof': QqProof
} & Record<`${ShopName} goods`, GoodsRecord> &
  Record<`${MoneyShop} order`, OrderRecord>

/** Notes for whichever page asks next. Pages outside the app leave the same ones in the phone's storage. */
export interface Notes {
  /** What the next post is about. */
  selectedTopic: { id: Id; name: string }
  /** The tab at which a list of orders begins. */
  routerParam: { state?: unknown }
  /** What a page has to say of what was just published or paid for. */
  postSendMessage: string
  boxAmaze: string
  luckPaySuccessTip: string
}
type Handed = Records & Notes

interface Entry {
  record: unknown
  id?: Id
  isSame: () => boolean
}
const entries = shallowReactive(new Map<string, Entry>())

function idOf(record: Handed[keyof Handed]) {
  if (typeof record === 'string' || Array.isArray(record)) return undefined
  if ('order_id' in record) return record.order_id
  return 'id' in record ? record.id : undefined
}

/** Leaves what the tapped card knows for the page that opens next. Without a record it drops the last one. */
export function handOver<Kind extends keyof Handed>(
  kind: Kind,
  record?: Handed[Kind],
  id = record && idOf(record),
) {
  // What a guest has handed over is still theirs when they log in on the way.
  if (record) entries.set(kind, { record, id, isSame: getUserId() ? watchMember() : () => true })
  else entries.delete(kind)
}

/** The record that was handed over. It stays, for a page that may be opened in the same way once more. */
export function handed<Kind extends keyof Handed>(kind: Kind, id?: Id) {
  const entry = entries.get(kind)
  if (!entry?.isSame() || (id !== undefined && !isSameId(entry.id, id))) return undefined
  return entry.record as Handed[Kind]
}

/** Takes the record away: a member who later comes in another way finds what the page itself has kept. */
export function takeHanded<Kind extends keyof Handed>(kind: Kind, id?: Id) {
  const record = handed(kind, id)
  if (record) entries.delete(kind)
  return record
}

export function takeNote<Kind extends keyof Notes>(kind: Kind): Notes[Kind] | undefined {
  const note = phoneItem<Notes[Kind]>(kind)
  const left = note.get()
  note.remove()
  return takeHanded(kind) ?? left
}
