import type { InitConfig } from '@/api/initConfig'
import type { UserPower, WritingKind } from '@/api/records'
import { type Id, isOn } from '@/api/reply'
import { kindName, mayPublish, postKinds, type Site, writingKinds } from './postKinds'

type Settings = Site & Pick<InitConfig, 'send_thread_type'>

/** What a page lets members publish, and where. */
export interface PublishOffer {
  kinds: WritingKind[]
  /** The forum of the page. It alone decides: neither the site's switches nor the member's rights count. */
  fid?: string
  fname?: string
  logo?: string
  /** The topic of the page. */
  topic?: { id: Id; name: string }
}

/** What the site's operator lets members publish, without entries that are incomplete. */
const entriesOf = ({ send_thread_type }: Settings) =>
  Object.values(send_thread_type ?? {}).filter(entry => entry?.sign && entry.name)

/** A kind that was given up. */
const retired = 7

/** Tiles of the publish chooser. */
export const publishTiles = (site: Settings, member: UserPower, { kinds, fid }: PublishOffer) =>
  entriesOf(site).flatMap(({ id, sign, name, status }) => {
    const isPicture = sign === 'picture'
    const kind = isPicture ? 2 : writingKinds.find(kind => postKinds[kind].sign === sign)
    // A kind that only a newer back end knows: its tile is there, but leads nowhere yet.
    if (!kind) return isOn(status) && id !== retired ? { sign, name } : []

    const isOpen = isOn(status) && mayPublish(kind, member, site)
    if (!kinds.includes(kind) || !(isOpen || (fid && !isPicture))) return []
    return {
      sign,
      kind,
      name: isPicture ? name.slice(0, 2) : kindName(kind, site, name),
      icon: `${sign}.png`,
    }
  })

/** Four tiles in a row, or three when there are many kinds. */
export const tilesPerRow = (site: Settings) => (entriesOf(site).length > 3 ? 3 : 4)

/** Kinds of drafts that the member can have, also when the site has switched the kind off since. */
export const draftTabs = (site: Settings, member: UserPower) =>
  writingKinds.flatMap(kind => {
    const { list, sign } = postKinds[kind]
    const entry = entriesOf(site).find(entry => entry.sign === sign)
    return entry && mayPublish(kind, member, site)
      ? [{ value: list, name: kindName(kind, site, entry.name) }]
      : []
  })
