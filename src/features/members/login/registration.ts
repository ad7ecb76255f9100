import { aesEncrypt } from '@/api/cipher'
import { contactKind, quickRegister } from '@/api/account'
import { getPlatformName } from '@/kit/shell'
import { useInit } from '@/store/init'

interface Proved {
  /** A number or an address. */
  account: string
  /** The code that was sent there. */
  code: string
  password?: string
  invite?: string
}

export const register = ({ account, code, password, invite = '' }: Proved) =>
  quickRegister({
    phone: aesEncrypt(account),
    platform: getPlatformName(),
    invite_code: invite,
    type: contactKind(account),
    password: password && aesEncrypt(password),
    verify: code,
  })

/** Whether the site asks new members who has invited them. */
export function asksForInvite() {
  const { is_invite, invite_open } = useInit().config
  return Boolean(Number(is_invite) && Number(invite_open))
}

/** Registers somebody who wanted to log in, but has no account yet. */
export const registerOnTheWay = async (proved: Proved) =>
  asksForInvite() ? '/user/login-reg/input-code' : register(proved)
