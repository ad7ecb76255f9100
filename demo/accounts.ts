import { randomUUID } from 'node:crypto'
import type { Member } from './seed'

export interface Account {
  uid: number
  phone: string
  email: string
  password: string
}

/** Every member of the seed can log in: member 1 has the phone number 13800000001, member 12 13800000012. */
export const seedAccount = ({ uid }: Member): Account => ({
  uid,
  phone: `138${String(uid).padStart(8, '0')}`,
  email: `member${uid}@example.com`,
  password: 'demo1234',
})

/** Tokens by what they stand for; a token ends by itself. */
export class Tokens {
  private readonly held = new Map<string, { uid: number; ends: number }>()

  give(uid: number, seconds: number) {
    const token = randomUUID()
    const ends = Math.floor(Date.now() / 1000) + seconds
    this.held.set(token, { uid, ends })
    return { token, ends }
  }

  owner(token = '') {
    const found = this.held.get(token)
    return found && found.ends * 1000 > Date.now() ? found.uid : undefined
  }

  drop(token: string) {
    return this.held.delete(token)
  }
}
