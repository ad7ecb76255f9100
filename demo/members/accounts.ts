import { randomInt, randomUUID } from 'node:crypto'
import type { OutsideAccount } from '@/api/account'
import type { Member } from '../seed'
import { knownMembers } from '../seed/known'

export interface Account {
  uid: number
  phone: string
  email: string
  password: string
  /** The names of outside accounts that are bound to this one. */
  outside: Partial<Record<OutsideAccount['sign'], string>>
  /** The member came with an invite code, or needs none. */
  invited: boolean
}

/** Every member of the seed but one can log in: member 1 has the phone number 13800000001, member 12 13800000012. */
export const seedAccount = ({ uid }: Member): Account => ({
  uid,
  phone: uid === knownMembers.unbound ? '' : `138${String(uid).padStart(8, '0')}`,
  email: uid === knownMembers.unbound ? '' : `member${uid}@example.com`,
  password: 'demo1234',
  outside: uid === 1 ? { weixin: '小鹿', apple_id: '小鹿', QQ: '小鹿' } : {},
  invited: true,
})

const minutes = (count: number) => count * 60_000

/** Codes by the number or address to which they were sent. A new one replaces the last. */
export class Codes {
  private readonly sent = new Map<string, { code: string; ends: number; used: boolean }>()
  private last = ''

  /**
   * Makes a code that is easy to remember: there is no phone to receive it, so members read it in a toast. It always
   * differs from the last one.
   */
  send(name: string) {
    let code = this.last
    while (code === this.last) code = String(randomInt(10, 100)).repeat(3)
    this.last = code
    this.sent.set(name, { code, ends: Date.now() + minutes(10), used: false })
    return code
  }

  /** Whether a code is right and not used up yet. */
  fits(name: string, code: unknown) {
    const held = this.sent.get(name)
    return !!held && !held.used && this.proves(name, code)
  }

  /** The same, and uses the code up: it logs in or binds only once. */
  use(name: string, code: unknown) {
    const held = this.sent.get(name)
    const fits = this.fits(name, code)
    if (held && fits) held.used = true
    return fits
  }

  /** Whether a code is right, even if it was used: it still proves whose account gets a new password. */
  proves(name: string, code: unknown) {
    const held = this.sent.get(name)
    return !!held && held.code === String(code) && held.ends > Date.now()
  }

  /** The code that is still valid, if any. */
  valid(name: string) {
    const code = this.sent.get(name)?.code
    return this.fits(name, code) ? code : undefined
  }

  drop(name: string) {
    this.sent.delete(name)
  }
}

interface Login {
  uid: number
  ends: number
  /** The numbers and addresses that this login has proved to own, and when. */
  proved: Map<string, number>
}

/** The tokens of logins. They expire by themselves. */
export class Tokens {
  private readonly held = new Map<string, Login>()
  private readonly visitors = new Set<number>()

  /** Whether anybody has ever logged in as this member. */
  hasVisited = (uid: number) => this.visitors.has(uid)

  give(uid: number, seconds: number) {
    this.visitors.add(uid)
    const token = randomUUID()
    const ends = Math.floor(Date.now() / 1000) + seconds
    this.held.set(token, { uid, ends, proved: new Map() })
    return { token, ends }
  }

  owner(token = '') {
    const found = this.held.get(token)
    return found && found.ends * 1000 > Date.now() ? found.uid : undefined
  }

  drop(token: string) {
    return this.held.delete(token)
  }

  /** Logs the member out everywhere, or everywhere else. */
  dropAll(uid: number, but = '') {
    for (const [token, login] of this.held) if (login.uid === uid && token !== but) this.held.delete(token)
  }

  /** Notes that this login has proved to own `name`, by a code sent there. */
  prove(token: string, name: string) {
    this.held.get(token)?.proved.set(name, Date.now())
  }

  /** Whether that was a few minutes ago at most. */
  hasProved(token: string, name: string) {
    return Date.now() - (this.held.get(token)?.proved.get(name) ?? 0) < minutes(5)
  }
}
