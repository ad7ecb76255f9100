import { reactive } from 'vue'
import { usePage } from '@/kit/page'
import type { GivenContact } from './outsideRoads'

/** A code, a password and when the next code may be asked for, in ms. */
export interface Proof {
  code: string
  password: string
  waitEnd: number
}
const nothing = (): Proof => ({ code: '', password: '', waitEnd: 0 })

const nothingTyped = () => ({
  account: '',
  /** Whether the member has accepted the agreements. */
  ticked: false,
  login: nothing(),
  registration: nothing(),
  reset: nothing(),
  /** The number or address that an outside account gets, once the invite code is there, too. */
  bound: undefined as GivenContact | undefined,
})

/**
 * What the member has typed, for all login pages. It stays in memory: in an address it would be left in the browser's
 * history.
 */
export const typed = reactive(nothingTyped())
export const forgetTyped = () => Object.assign(typed, nothingTyped())

/** Forgets the typed passwords when a login is given up: the next person mustn't find them. */
export function forgetPasswords() {
  for (const proof of [typed.login, typed.registration, typed.reset]) proof.password = ''
}

/** What was typed. A page's address may name the account. */
export function useTyped() {
  const { account, phone, email } = usePage().query
  typed.account = account || phone || email || typed.account
  return typed
}
