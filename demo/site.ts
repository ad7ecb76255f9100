import { Codes, seedAccount, Tokens } from './members/accounts'
import { siteConfiguration } from './configuration'
import { seedDrafts } from './community/drafts'
import { Follows } from './members/follows'
import { type Member, seedCommunity } from './seed'

/** One community in memory, with the state that most files use. `perSite` declares state for a single file. */
export class Site {
  /** When the site was first used. Everything in the seed happened before. */
  readonly began = Date.now()
  readonly community = seedCommunity()
  readonly configuration = siteConfiguration()
  readonly follows = new Follows(this.community.members)
  readonly drafts = seedDrafts()
  readonly accounts = this.community.members.map(seedAccount)
  readonly codes = new Codes()
  readonly tokens = new Tokens()
  /** Guests who buy without a login, by the token of their phone. They aren't among the members. */
  readonly guests = new Map<string, Member>()

  forum(id: unknown) {
    return this.community.forums.find(forum => forum.id === Number(id))
  }

  private lastId = 1_000_000

  /** The number of a new record of any kind. It is never given again, even if the record is deleted. */
  newId = () => ++this.lastId

  member(uid: unknown) {
    const isMeant = (member: Member) => member.uid === Number(uid)
    return this.community.members.find(isMeant) ?? [...this.guests.values()].find(isMeant)
  }
}

/**
 * State of each site, declared in the file that uses it: `const cartsOf = perSite(() => new Map())`,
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
