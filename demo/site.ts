import type { Attachment } from '@/api/records'
import { Codes, seedAccount, Tokens } from './accounts'
import { Chats } from './chats'
import { siteConfiguration } from './configuration'
import type { Fault, SeenCall } from './developer'
import { seedDrafts } from './drafts'
import { Follows } from './follows'
import type { Line } from './line'
import { seedCommunity } from './seed'
import { editorsChannels } from './seed/channels'
import { circles } from './seed/circles'
import { seedProfiles } from './seed/profiles'
import { seedQuestionnaires } from './seed/questionnaires'
import { knownPartners } from './seed/chats'
import { seedApplications } from './seed/certification'
import { knownMembers } from './seed/known'
import { type SystemNotice, systemNotices } from './seed/notices'

/** One community in memory. */
export class Site {
  readonly community = seedCommunity()
  readonly accounts = this.community.members.map(seedAccount)
  readonly configuration = siteConfiguration()
  readonly follows = new Follows(this.community.members)
  readonly drafts = seedDrafts()
  readonly questionnaires = seedQuestionnaires(this.community.posts)
  readonly profiles = seedProfiles()
  readonly chats = new Chats()
  /** Members who ask to join a forum that reviews them. */
  readonly applications: { uid: number; fid: number; reason: string; image: string }[] = []
  readonly certifications = seedApplications()
  /** Asked for by members, and not approved. */
  readonly circles = circles()
  /** Whom each member doesn't want to see. */
  readonly blocked = new Map<number, Set<number>>([
    [1, new Set([knownPartners.blocked, 24, 25])],
    [knownPartners.hasBlocked, new Set([1])],
  ])
  /** The channels that members have put on their home tab, in their order. */
  readonly channelRows = new Map<number, number[]>([[knownMembers.channelEditor, editorsChannels]])
  /** Points that each administrator has given to authors. */
  readonly points = new Map<number, { flag: string; num: number }[]>()
  /** When members have signed in, and what they have done for tasks; `signing.ts` numbers the days. */
  readonly signedDays = new Map<number, Set<number>>()
  readonly deeds = new Map<string, number>()
  daysAhead = 0
  /** Members who are reminded of signing in, and those whom no messages shall interrupt. */
  readonly reminded = new Set<number>()
  readonly withoutPopups = new Set<number>()
  /** When members last looked at their notices of a kind: "uid kind". */
  readonly noticesSeen = new Map<string, number>()
  private readonly notices = new Map<number, SystemNotice[]>()
  /** What each member has posts translated into: "Chinese" or "English". */
  readonly languages = new Map<number, string>()
  readonly codes = new Codes()
  readonly uploads = new Map<string, Blob>()
  /** Attachments that members have sent. */
  readonly files: Attachment[] = []
  readonly tokens = new Tokens()
  readonly csrfTokens = new Set<string>()
  readonly faults: Fault[] = []
  /** What lets the calls of a path go on that wait for their delay. */
  readonly heldBack = new Map<string, AbortController>()
  readonly line: Line = {}
  readonly calls: SeenCall[] = []

  /** A member's own: invitations are answered. */
  systemNotices(uid: number) {
    const own = this.notices.get(uid) ?? systemNotices()
    this.notices.set(uid, own)
    return own
  }

  member(uid: unknown) {
    return this.community.members.find(member => member.uid === Number(uid))
  }
}

/**
 * What a subject remembers of each site, declared where it is used: `const cartsOf = perSite(() => new Map())`,
 * then `cartsOf(site)`.
 */
export function perSite<State>(seed: (site: Site) => State) {
  const states = new WeakMap<Site, State>()
  return (site: Site) => {
    const state = states.get(site) ?? seed(site)
    states.set(site, state)
    return state
  }
}

const sites = new Map<string, Site>()

/** The site of that name; a new name starts from the seed. */
export function siteNamed(name: string) {
  const site = sites.get(name) ?? new Site()
  sites.set(name, site)
  return site
}
