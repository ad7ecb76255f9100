import type { DraftKind } from '@/api/com'
import type { InitConfig } from '@/api/initConfig'
import type { UserPower } from '@/api/records'
import { type Flag, type Id, isOn } from '@/api/reply'
import { hasVideos } from '@/store/init'

type Sign = 'thread' | 'weibo' | 'picture' | 'video' | 'questionnaire' | 'answer'
type Settings = Pick<
  InitConfig,
  'send_thread_type' | 'community' | 'questionConfig' | 'tencent_video_is_open' | 'ali_video_is_open'
>

/** What the site's operator lets members publish; an incomplete entry costs nothing but itself. */
const kindsOf = ({ send_thread_type }: Settings) =>
  Object.values(send_thread_type ?? {}).filter(kind => kind?.sign && kind.name)

function nameOf({ sign, name }: { sign: string; name: string }, { community }: Settings) {
  const names: Record<string, string | undefined> = {
    thread: community.com_thread_name,
    weibo: community.weibo_name,
    video: community.video_name,
    picture: name.slice(0, 2),
  }
  return names[sign] || name
}

function rightsOf(site: Settings, member: UserPower): Record<Sign, boolean> {
  const weibo = isOn(member.send_weibo)
  return {
    thread: isOn(member.send_thread),
    weibo,
    picture: weibo,
    video: isOn(member.send_video) && hasVideos(site),
    questionnaire: isOn(member.questionnaire_power?.send),
    answer: isOn(member.sendQuestion) && isOn(site.questionConfig?.vyapi_send_question_open),
  }
}

const draftKinds: [sign: Sign, kind: DraftKind][] = [
  ['thread', 'post'],
  ['weibo', 'weibo'],
  ['video', 'video'],
  ['questionnaire', 'question'],
  ['answer', 'answer'],
]

/** Kinds of drafts that the member can have, also when the site has switched the kind off since. */
export function draftTabs(site: Settings, member: UserPower) {
  const rights = rightsOf(site, member)
  return draftKinds.flatMap(([sign, value]) => {
    const kind = kindsOf(site).find(kind => kind.sign === sign)
    return kind && rights[sign] ? [{ value, name: nameOf(kind, site) }] : []
  })
}

/** Kinds by their number. */
const signs: Record<number, Sign | undefined> = {
  1: 'thread',
  2: 'weibo',
  3: 'picture',
  4: 'video',
  5: 'questionnaire',
  6: 'answer',
}
/** A kind that was given up. */
const retired = 7

type Switch = Flag | number | boolean

/** What a page lets members publish, and where. */
export interface PublishOffer {
  /** Posts, short posts with and without pictures, videos, questionnaires, questions. */
  showPublish?: Switch
  showFeed?: Switch
  showVde?: Switch
  showQuestion?: Switch
  showProblem?: Switch
  /** The page alone decides: neither the site's switches nor the member's rights count. */
  noSendType?: boolean
  /** The forum of the page. */
  fid?: string
  fname?: string
  logo?: string
  isAnonymous?: number | string
  /** The topic of the page. */
  topic?: { id: Id; name: string }
}

/** Tiles of the publish chooser. `pageDecides`: neither the site's switches nor the member's rights count. */
export function publishTiles(
  site: Settings,
  member: UserPower,
  offer: Record<Sign, Switch>,
  pageDecides = false,
) {
  const rights: Record<string, boolean | undefined> = rightsOf(site, member)
  const offered: Record<string, unknown> = offer
  return kindsOf(site)
    .filter(({ id, sign, status }) => {
      if (pageDecides && sign !== 'picture' && sign in rights) return isOn(offered[sign])
      const known = signs[id]
      return isOn(status) && id !== retired && (!known || (rights[known] && isOn(offered[known])))
    })
    .map(kind => ({
      id: kind.id,
      name: nameOf(kind, site),
      icon: kind.sign in rights ? `${kind.sign}.png` : undefined,
    }))
}

/** Four tiles in a row, or three when there are many kinds. */
export const tilesPerRow = (site: Settings) => (kindsOf(site).length > 3 ? 3 : 4)
