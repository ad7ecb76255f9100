import { aesEncrypt } from '@/api/cipher'
import { type Flag, okReply, type Reply } from '@/api/reply'
import {
  checkVerify,
  checkVerifyBind,
  contactKind,
  emailSend,
  iosBindPhone,
  iosVerify,
  qqPhone,
  sendCodeForQQ,
  weixinPhone,
  weixinVerify,
} from '@/api/account'
import { sendCodeTo } from '@/api/sendCodeTo'
import { weixinInvite } from '@/api/members'

export interface GivenContact {
  /** A number or address; empty when the member goes on without one. */
  account: string
  /** The code that was sent there. */
  code: string
}

/** The calls that give an outside account its number or address, and an invite code if the site wants one. */
interface Road {
  sendCode: (account: string) => Promise<Reply>
  /** Checks the code. The answer may say whether an invite code is needed, too. */
  check?: (contact: GivenContact) => Promise<Reply<{ info?: string; is_invite?: Flag } | undefined>>
  /** Binds the number or address. If it belongs to a member already, the answer is that member's login. */
  bind: (contact: GivenContact, invite_code: string) => Promise<Reply>
}

const wechat: Road = {
  sendCode: account =>
    contactKind(account) === 'email'
      ? emailSend({ email: aesEncrypt(account) })
      : weixinVerify({ phone: aesEncrypt(account) }),
  check: ({ account, code }) =>
    checkVerify({ phone: aesEncrypt(account), quick_verify: code, type: contactKind(account) }),
  bind: ({ account }, invite_code) =>
    weixinPhone({ phone: aesEncrypt(account), invite_code, model: contactKind(account) }),
}

const apple: Road = {
  sendCode: account => iosVerify({ phone: aesEncrypt(account), type: contactKind(account) }),
  bind: ({ account, code }, invite_code) =>
    iosBindPhone({ phone: aesEncrypt(account), quick_verify: code, type: contactKind(account), invite_code }),
}

const qqByPhone: Road = {
  sendCode: account => sendCodeForQQ({ phone: aesEncrypt(account) }),
  bind: ({ account, code }) => qqPhone({ phone: aesEncrypt(account), verify: code }),
}

const others: Road = {
  sendCode: account => sendCodeTo(account, { send_type: 'bind' }),
  check: ({ account, code }) =>
    checkVerifyBind({ phone: aesEncrypt(account), quick_verify: code, type: contactKind(account) }),
  bind: async (_, invite_code) => (invite_code ? weixinInvite({ type: 1, invite_code }) : okReply('')),
}

/** Chooses the calls. `kind`: what the outside login has stored under "thirdLoginType". */
export function roadOf(kind: string, account = ''): Road {
  if (kind === 'wx') return wechat
  if (kind === 'ios') return apple
  return kind === 'qq' && contactKind(account) === 'mobile' && account ? qqByPhone : others
}
