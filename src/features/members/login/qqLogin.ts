import { toAddress } from '@/kit/address'
import { redirect } from '@/kit/navigation'
import { type QqProof, loginApps } from '@/kit/loginApps'
import { askApp } from './askApp'

/** What QQ has just said about the member. It waits here for the next page, since anybody could forge an address. */
let proof: QqProof | undefined

export async function qqLogin(type: 'login' | 'bind' = 'login') {
  proof = await askApp(loginApps.qq)
  if (proof) await redirect(toAddress('/user/login-reg/qq-authorize', { type }))
}

/** Gives what QQ has said, once. */
export function takeQqProof() {
  const taken = proof
  proof = undefined
  return taken
}
