import { shallowReactive } from 'vue'
import type { EventRecord } from '@/api/activities'
import type { BoxRecord, DrawRecord } from '@/api/boxes'
import type { GroupOffer, SaleGoods } from '@/api/offers'
import type { EditablePost, GoodsRecord, PostRecord, SelectedForum, TopicRecord } from '@/api/records'
import { type Id, isSameId } from '@/api/reply'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { MoneyShop, ShopName } from '@/api/shops'
import { getUserId, watchMember } from '@/api/tokens'
import type { PickedVideo } from '@/kit/media'
import { getItem, removeItem } from '@/kit/storage'

/** At least its title. */
export type KnownTopic = Omit<TopicRecord, 'id'> & { id?: Id }

type Records = {
  post: PostRecord
  /** A member, by their id on the message server. */
  chat: { id: Id; nickname?: string }
  activity: EventRecord | PostRecord
  topic: KnownTopic
  box: BoxRecord
  draw: DrawRecord
  'group offer': GroupOffer
  /** By the id of the group: what it buys. */
  group: GroupOffer
  'flash sale': SaleGoods
  'points order': PointsOrderRecord
  /** A post or draft that an editor goes on with. */
  'edited post': EditablePost
  /** By the kind of writing: where the next one is published. */
  'chosen forum': Partial<SelectedForum>
  /** Picked before the editor opened: local addresses. */
  'picked pictures': string[]
  'picked video': PickedVideo
} & Record<`${ShopName} goods`, GoodsRecord> &
  Record<`${MoneyShop} order`, OrderRecord>

/** For whichever page asks next. Outside pages leave the same in the phone's storage. */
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

/** For the page that is being opened: it shows at once what the tapped card knows. Nothing takes back an earlier one. */
export function handOver<Kind extends keyof Handed>(
  kind: Kind,
  record?: Handed[Kind],
  id = record && idOf(record),
) {
  // A guest may log in on the way.
  if (record) entries.set(kind, { record, id, isSame: getUserId() ? watchMember() : () => true })
  else entries.delete(kind)
}

/** What was handed over. It stays, for a page that may be opened in the same way once more. */
export function handed<Kind extends keyof Handed>(kind: Kind, id?: Id) {
  const entry = entries.get(kind)
  if (!entry?.isSame() || (id !== undefined && !isSameId(entry.id, id))) return undefined
  return entry.record as Handed[Kind]
}

/** The same, once: who comes by another way later finds what that page itself has kept. */
export function takeHanded<Kind extends keyof Handed>(kind: Kind, id?: Id) {
  const record = handed(kind, id)
  if (record) entries.delete(kind)
  return record
}

export function takeNote<Kind extends keyof Notes>(kind: Kind): Notes[Kind] | undefined {
  const left = getItem(kind)
  removeItem(kind)
  return takeHanded(kind) ?? (left || undefined)
}
