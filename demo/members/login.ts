import type { Call } from '../call'
import { keepPurchases } from './guests'
import { userInfoOf } from './people'
import type { Member } from '../seed'

const day = 86_400

/** The answer of every login call. `reg_time` is set for a new account. */
export function loginResult({ site, request }: Call, member: Member, reg_time: number | '' = '') {
  keepPurchases(site, request, member)
  const { token, ends } = site.tokens.give(member.uid, 30 * day)
  return {
    info: reg_time ? '注册成功' : '登录成功',
    user: userInfoOf(site, member),
    token,
    token_time: ends,
    reg_time,
  }
}
