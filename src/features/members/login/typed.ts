import { reactive } from 'vue'
import { usePage } from '@/kit/page'
import type { Contact } from './outsideRoads'

/** A code, a password and when the next code may be asked for, in ms. */
export interface Proof {
  code: string
  password: string
  waitEnd: number
}
const nothing = (): Proof => ({ code: '', password: '', waitEnd: 0 })

const nothingTyped = () => ({
  account: '',
  /** The agreements. */
  ticked: false,
  login: nothing(),
  registration: nothing(),
  reset: nothing(),
  /** Goes to an outside account together with the invite code. */
  bound: undefined as Contact | undefined,
})

/**
 * What the member has typed goes along from one login page to the next. It stays in memory: an address would
 * leave it in the browser's history.
 */
export const typed = reactive(nothingTyped())
export const forgetTyped = () => Object.assign(typed, nothingTyped())

/** Nobody else shall find them when the login is given up. */
export function forgetPasswords() {
  for (const proof of [typed.login, typed.registration, typed.reset]) proof.password = ''
}

/** Whoever opens a login page may name the account. */
export function useTyped() {
  const { account, phone, email } = usePage().query
  typed.account = account || phone || email || typed.account
  return typed
}
