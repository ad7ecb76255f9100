import { toAddress } from '@/kit/address'
import { redirect } from '@/kit/navigation'
import { type QqProof, signIn } from '@/kit/signIn'
import { askApp } from './askApp'

/** What QQ has just told about the member. It waits here for the page that sends it: an address could be forged. */
let proof: QqProof | undefined

export async function qqLogin(type: 'login' | 'bind' = 'login') {
  proof = await askApp(signIn.qq)
  if (proof) await redirect(toAddress('/user/login-reg/qq-authorize', { type }))
}

/** Good for one time. */
export function takeQqProof() {
  const taken = proof
  proof = undefined
  return taken
}
