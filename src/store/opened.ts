import type { EventRecord } from '@/api/activities'
import type { BoxRecord, DrawRecord } from '@/api/boxes'
import type { GroupOffer, SaleGoods } from '@/api/offers'
import type { ForumRecord, GoodsRecord, PostRecord, TopicRecord } from '@/api/records'
import { type Id, isSameId } from '@/api/reply'
import type { OrderRecord, PointsOrderRecord } from '@/api/shopRecords'
import type { MoneyShop, ShopName } from '@/api/shops'
import { watchMember } from './member'

/** At least its title. */
export type KnownTopic = Omit<TopicRecord, 'id'> & { id?: Id }

type Records = {
  post: PostRecord
  activity: EventRecord | PostRecord
  topic: KnownTopic
  forum: ForumRecord
  box: BoxRecord
  draw: DrawRecord
  'group offer': GroupOffer
  /** By the id of the group: what it buys. */
  group: GroupOffer
  'flash sale': SaleGoods
  'points order': PointsOrderRecord
  /** The back end has just said that it is. */
  'paid order': { order_id: Id }
} & Record<`${ShopName} goods`, GoodsRecord> &
  Record<`${MoneyShop} order`, OrderRecord>

let opened: { kind: keyof Records; id: string; record: unknown; isSame: () => boolean } | undefined

/** For the page that is being opened: what the tapped card knows stands there at once. */
export function handOver<Kind extends keyof Records>(
  kind: Kind,
  record: Records[Kind],
  id = 'order_id' in record ? record.order_id : record.id,
) {
  opened = { kind, id: String(id), record, isSame: watchMember() }
}

/** Once: who comes by another way later finds what that page itself has kept. */
export function handed<Kind extends keyof Records>(kind: Kind, id: Id): Records[Kind] | undefined {
  if (opened?.kind !== kind || !isSameId(opened.id, id)) return
  const { record, isSame } = opened
  opened = undefined
  return isSame() ? (record as Records[Kind]) : undefined
}
