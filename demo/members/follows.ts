import type { Member } from '../seed'
import { knownMembers } from '../seed/known'

/** Whether one follows the other on the first day. Some are known to many, others to few. */
const knows = (uid: number, other: number) =>
  [uid, other].includes(knownMembers.member)
    ? (uid * 7 + other * 4) % 5 < 2
    : (uid * 11 + other * 5) % 37 < 3 + ((other * other * 7) % 29)

/** Who follows whom. */
export class Follows {
  private readonly lists = new Map<number, Set<number>>()
  private readonly looks = new Map<string, number>()
  private readonly began = new Map<string, number>()

  constructor(members: Member[]) {
    const established = members.filter(({ level }) => level > 1)
    for (const { uid } of established) {
      const others = established.filter(other => other.uid !== uid && (other.admin || knows(uid, other.uid)))
      this.lists.set(uid, new Set(others.map(other => other.uid)))
    }
  }

  /** Uids that this member follows, oldest first. */
  followedBy(uid: number) {
    const list = this.lists.get(uid) ?? new Set()
    this.lists.set(uid, list)
    return list
  }

  /** Makes a member follow another, or stop. True when they follow now. */
  toggle(uid: number, other: number) {
    const list = this.followedBy(uid)
    if (list.delete(other)) return false
    list.add(other)
    this.began.set(`${uid} ${other}`, Date.now())
    return true
  }

  /** Ends all that binds somebody who has left the site. */
  forget(uid: number) {
    this.lists.delete(uid)
    for (const list of this.lists.values()) list.delete(uid)
  }

  /** When one began to follow the other. Nothing if that was before the first day. */
  since = (uid: number, other: number) => this.began.get(`${uid} ${other}`)

  fansOf = (uid: number) => [...this.lists].filter(([, list]) => list.has(uid)).map(([fan]) => fan)

  has = (uid: number, other: number) => this.followedBy(uid).has(other)

  /** Notes that this member has read the other's posts. */
  look(uid: number, other: number) {
    this.looks.set(`${uid} ${other}`, Date.now())
  }

  /** When this member last read the other's posts; a day ago if they never did. */
  lastLook = (uid: number, other: number) => this.looks.get(`${uid} ${other}`) ?? Date.now() - 86_400_000
}
