import { badge, icon } from '../pictures'
import type { Member } from '../seed'
import { seedEntries } from '../seed/entries'
import { perSite, type Site } from '../site'
import { type Currency, isOutside, isScore, type Method, type Sums, total, type usualScores } from '../sums'

/** The reason for an entry of money or points. */
export interface Why {
  /** The text that the member reads. */
  info: string
  /** The kind of bill in the wallet (`order_type`). Missing for points alone, which have no bill. */
  bill?: number
  /** Set for money from a payment app: it has an entry, but was never in the wallet. */
  method?: Method
  order?: string
  /** A reward was taken back, as the like for it was. */
  undone?: true
  /** 0 under review, 2 passed, -1 refused, 1 paid out. */
  withdrawal?: { status: 0 | 1 | 2 | -1; steps: { info: string; time: number; remark?: string }[] }
}

export interface Entry extends Why {
  id: number
  time: number
  /** Negative when it went out. */
  sums: Sums
}

const allEntries = perSite(() => new Map<number, Entry[]>())

/** All entries of a member, the newest first. */
export function entriesOf(site: Site, member: Member) {
  const known = allEntries(site)
  const own = known.get(member.uid) ?? seedEntries(member, site.began)
  known.set(member.uid, own)
  return own
}

export const balanceOf = (site: Site, member: Member, currency: Currency) =>
  total(entriesOf(site, member), currency)

const expOfLevel = 320
const topLevel = 15
/** The experience that each level takes, from the first one on. */
export const expOfLevels = Array.from({ length: topLevel }, (_, index) => (index + 1) * expOfLevel)

/** Adds an entry. All money and points move through here. With enough experience a member reaches the next level. */
export function addEntry(site: Site, member: Member, sums: Sums, why: Why) {
  const entries = entriesOf(site, member)
  const bill = sums.yuan || sums.tokens ? why.bill : undefined
  entries.unshift({ id: site.newId(), time: Date.now(), sums, ...why, bill })
  if (sums.exp) member.level = Math.min(topLevel, Math.floor(balanceOf(site, member, 'exp') / expOfLevel))
}

/** Whether the member has enough. A payment app brings its own money. */
export const canPay = (
  site: Site,
  member: Member,
  { yuan = 0, tokens = 0, ...points }: Sums,
  method?: Method,
) =>
  (isOutside(method) ||
    (yuan <= balanceOf(site, member, 'yuan') && tokens <= balanceOf(site, member, 'tokens'))) &&
  Object.entries(points).every(
    ([score, amount]) => isScore(score) && amount <= balanceOf(site, member, score),
  )

/** The points of a member, as their record has them. */
export const scoresOf = (site: Site, member: Member): Record<(typeof usualScores)[number], number> => ({
  exp: balanceOf(site, member, 'exp'),
  score1: balanceOf(site, member, 'score1'),
  score2: balanceOf(site, member, 'score2'),
})

/** The member's level, and what is missing to the next one. */
export function gradeOf(site: Site, member: Member) {
  const { level } = member
  const next = level < topLevel ? (level + 1) * expOfLevel : 0
  return {
    grade: level,
    next,
    diff: next && next - balanceOf(site, member, 'exp'),
    icon: badge(`LV${level}`),
    image: icon('fluent--trophy-24-filled.png'),
    new_name: [level],
  }
}

/** Newcomers have no payment password yet, everybody else's is 123456. Without one the wallet can't be used. */
export const paymentPasswords = perSite(
  ({ community }) =>
    new Map(community.members.filter(({ level }) => level > 1).map(({ uid }) => [uid, '123456'])),
)

export const hasWallet = (site: Site, member?: Member) => !!member && paymentPasswords(site).has(member.uid)
