import { randomUUID } from 'node:crypto'
import type { Account } from '../members/accounts'
import { type Call, type Paths, flag, loggedIn, ok, Refusal, refuse } from '../call'
import { decipher, encipher } from '../cipher'
import { csrfTokens } from '../guard'
import { greet } from '../members/chats'
import { handOver } from '../members/guests'
import { invited, ownerOf } from '../members/invitations'
import { leave } from '../members/leaving'
import { loginResult } from '../members/login'
import type { Site } from '../site'

const isPhone = (text: string) => /^1[13-9]\d{9}$/.test(text)
const isEmail = (text: string) => /^\S+@\S+\.\S+$/.test(text)

const accountOf = ({ accounts }: Site, name: string) =>
  accounts.find(({ phone, email }) => name && (name === phone || name === email))

const tokenOf = ({ request }: Call) => request.headers.get('Access-Token') ?? ''

/** The caller's own account. */
export function ownAccount(call: Call): Account {
  const { uid } = loggedIn(call)
  const account = call.site.accounts.find(account => account.uid === uid)
  if (!account) throw new Refusal(refuse('账号不存在'))
  return account
}

export function sendCode({ codes }: Site, name: string) {
  if (!isPhone(name) && !isEmail(name)) return refuse('请输入正确的手机号或邮箱')
  // A long text stays longer.
  return ok(`验证码已发送。演示站没有短信，请在这里记下，十分钟内都有效：${codes.send(name)}`)
}

/** Sends a code. For a new account the number must be free, for a forgotten password it must be known. */
function sendPhoneCode({ site, fields }: Call) {
  const name = decipher(fields.phone)
  const known = accountOf(site, name)
  if (Number(fields.new_user) && known) return refuse('该账号已注册，请直接登录')
  if (fields.send_type === 'forget' && !known) return refuse('该账号尚未注册')
  return sendCode(site, name)
}

/** Refuses a wrong code and names the right one: codes only show in a toast for a moment, which is easily missed. */
export function wrongCode({ codes }: Site, name: string) {
  const code = codes.valid(name)
  return refuse(code ? `验证码错误，刚才发送的是 ${code}` : '验证码错误')
}

function enter(call: Call, { uid }: Account) {
  const member = call.site.member(uid)
  return !member || member.disabled ? refuse('该账号已被禁用') : ok(loginResult(call, member))
}

/** Why an invite code is refused, if it is. */
function inviteRefusal(site: Site, code: unknown) {
  const { invite_open, need_invite } = site.configuration
  if (code) return ownerOf(site, code) ? undefined : refuse('该邀请码无效')
  return Number(invite_open) && Number(need_invite) ? refuse('请输入邀请码') : undefined
}

/** A member with an account of their own, who still has to log in. */
export function newAccount(site: Site, wanted: string, given: Partial<Account>): Account {
  const uid = site.newId()
  const joined = (site.began - Date.now()) / 86_400_000
  greet(site, uid)
  const isTaken = site.community.members.some(member => member.nickname === wanted)
  const nickname = isTaken ? `${wanted}_${uid % 1000}` : wanted
  site.community.members.push({ uid, nickname, signature: '', region: '浙江', sex: 0, level: 1, joined })
  const account = { uid, phone: '', email: '', password: '', outside: {}, invited: true, ...given }
  site.accounts.push(account)
  return account
}

function register(call: Call, code: unknown) {
  const { site, fields } = call
  const name = decipher(fields.phone)
  if (!site.codes.fits(name, code)) return wrongCode(site, name)
  if (accountOf(site, name)) return refuse('该账号已注册，请直接登录')
  const refused = inviteRefusal(site, fields.invite_code)
  if (refused) return refused
  site.codes.drop(name)
  const nickname = `新朋友${name.replace(/@.*/, '').slice(-4)}`
  const password = decipher(fields.password)
  const { uid } = newAccount(site, nickname, { [isPhone(name) ? 'phone' : 'email']: name, password })
  invited(site, uid, fields.invite_code)
  const member = site.member(uid)
  return member ? ok(loginResult(call, member, 1)) : refuse('注册失败')
}

/** Sets a password. The caller proves with a code that the account is theirs, or has just done so. */
function setPassword(call: Call) {
  const { site, fields } = call
  const name = decipher(fields.phone)
  const account = accountOf(site, name)
  if (!account) return refuse('该账号尚未注册')
  const proved = fields.quick_verify
    ? site.codes.proves(name, fields.quick_verify)
    : call.member?.uid === account.uid && site.tokens.hasProved(tokenOf(call), name)
  if (!proved) return fields.quick_verify ? wrongCode(site, name) : refuse('请先完成安全验证')
  const password = decipher(fields.password)
  if (password.length < 6) return refuse('密码至少 6 位')
  site.codes.drop(name)
  account.password = password
  site.tokens.dropAll(account.uid, tokenOf(call))
  return ok('密码修改成功')
}

/** Ties a phone number or address to the caller's account; one that is replaced must have been proved before. */
function bind(call: Call) {
  const { site, fields } = call
  const account = ownAccount(call)
  const name = decipher(fields.phone)
  const kind = isPhone(name) ? 'phone' : 'email'
  if (account[kind] && !site.tokens.hasProved(tokenOf(call), account[kind])) return refuse('请先完成安全验证')
  if (!site.codes.fits(name, fields.quick_verify)) return wrongCode(site, name)
  const owner = accountOf(site, name)
  if (owner && owner !== account) return refuse('已被其他账号绑定')
  site.codes.drop(name)
  account[kind] = name
  return ok({ info: '绑定成功' })
}

/** Checks a code that was sent to a number or address. For a few minutes the login then counts as proved. */
function check(call: Call) {
  loggedIn(call)
  const name = decipher(call.fields.phone)
  if (!call.site.codes.use(name, call.fields.quick_verify)) return wrongCode(call.site, name)
  call.site.tokens.prove(tokenOf(call), name)
  return ok({ info: '验证成功', is_invite: flag(wantsInvite(call.site, ownAccount(call))) })
}

const wantsInvite = ({ configuration }: Site, { invited }: Account) =>
  Number(configuration.invite_open) && Number(configuration.is_invite) && !invited

/**
 * Gives the account of an outside login its number or address. A number that is known already brings its own
 * account: the outside account belongs to that one from now on.
 */
function bindOutside(call: Call, isProved: (name: string) => boolean) {
  const { site, fields } = call
  const account = ownAccount(call)
  const name = decipher(fields.phone)
  if (name && !isProved(name)) return wrongCode(site, name)
  if (wantsInvite(site, account)) {
    const refused = inviteRefusal(site, fields.invite_code)
    if (refused) return refused
    account.invited = true
    invited(site, account.uid, fields.invite_code)
  }
  site.codes.drop(name)
  const owner = accountOf(site, name)
  if (!owner || owner === account) {
    if (name) account[isPhone(name) ? 'phone' : 'email'] = name
    return ok('绑定成功')
  }
  Object.assign(owner.outside, account.outside)
  const [left, member] = [site.member(account.uid), site.member(owner.uid)]
  if (left && member) handOver(site, left, member)
  leave(site, account.uid)
  return enter(call, owner)
}

const numberOfSim = (token: unknown) => /^demo-sim-(\d{11})$/.exec(String(token))?.[1]

/** "138****0001", "mem****@example.com" */
const hidden = (name: string) => name.replace(/^([^@]{1,3}).*?(@.*|.{4})$/, '$1****$2')

export const login: Paths = {
  'vyapi/csrf/getToken': ({ site }) => {
    const csrf_token = randomUUID()
    csrfTokens(site).add(csrf_token)
    return ok({ csrf_token })
  },

  'vyapi/user/quickVerify': sendPhoneCode,
  'vyapi/user/emailSend': ({ site, fields }) => sendCode(site, decipher(fields.email)),
  'vyapi/user/bindingEmailSend': ({ site, fields }) => sendCode(site, decipher(fields.email)),
  'vyapi/Weixin/Verify': ({ site, fields }) => sendCode(site, decipher(fields.phone)),
  'vyapi/user/ios_verify': ({ site, fields }) => sendCode(site, decipher(fields.phone)),

  'vyapi/User/quickCheckVerify': call => {
    const { site, fields, member } = call
    const name = decipher(fields.phone)
    const account = accountOf(site, name)
    // The registration that follows sends the same code again.
    if (!account)
      return site.codes.fits(name, fields.quick_verify)
        ? ok({ is_exit: 0, info: '该账号尚未注册' })
        : wrongCode(site, name)
    if (!site.codes.use(name, fields.quick_verify)) return wrongCode(site, name)
    if (member?.uid === account.uid) site.tokens.prove(tokenOf(call), name)
    return enter(call, account)
  },

  'vyapi/User/quickRegister': call => register(call, call.fields.verify),
  /** Logs in the owner of a number, or registers a new one. */
  'vyapi/user/quickLogin_old': call => {
    const { site, fields } = call
    const name = decipher(fields.phone)
    const account = accountOf(site, name)
    if (!account) {
      const reply = register(call, fields.quick_verify)
      return reply.msg === 'ok' ? { ...reply, reg_time: 1 } : reply
    }
    return site.codes.use(name, fields.quick_verify) ? enter(call, account) : wrongCode(site, name)
  },

  // The carrier's token stands for the number of the SIM card.
  'vyapi/user/get_phone': ({ fields }) => {
    const phone = numberOfSim(fields.token_key)
    return phone ? ok({ phone }) : refuse('获取手机号失败')
  },
  'vyapi/user/login_account': call => {
    const { site, fields } = call
    const phone = numberOfSim(fields.token_key)
    if (!phone || phone !== decipher(fields.phone)) return refuse('获取手机号失败')
    return enter(call, accountOf(site, phone) ?? newAccount(site, `新朋友${phone.slice(-4)}`, { phone }))
  },

  'vyapi/user/passwordLogin': call => {
    const { site, fields } = call
    const account = accountOf(site, decipher(fields.phone))
    const password = decipher(fields.password)
    return account && password && account.password === password
      ? enter(call, account)
      : refuse('账号或密码错误')
  },

  'vyapi/user/passwordEdit': setPassword,
  'vyapi/user/forgetPassword': setPassword,

  'vyapi/user/CheckVerifyBind': bind,
  // The old number or address, before a new one is bound.
  'vyapi/user/CheckVerifyBindDel': check,
  'vyapi/Weixin/checkVerify': check,

  'vyapi/Weixin/phone': call => bindOutside(call, name => call.site.tokens.hasProved(tokenOf(call), name)),
  'vyapi/user/iosBindPhone': call =>
    bindOutside(call, name => call.site.codes.use(name, call.fields.quick_verify)),
  'vyapi/qq/phone': call => bindOutside(call, name => call.site.codes.use(name, call.fields.verify)),
  'vyapi/user/cancelRegister': call => {
    const { uid, phone, email } = ownAccount(call)
    if (phone || email) return refuse('账号已绑定手机号或邮箱')
    leave(call.site, uid)
    return ok('已取消绑定')
  },

  'vyapi/user/logout': call => {
    call.site.tokens.drop(tokenOf(call))
    return ok({ info: '已退出登录' })
  },

  // Asked at every launch, by guests too: a demand for a login here would open the login page on them.
  'vyapi/user/UserBindInfo': ({ site, member }) => {
    const account = site.accounts.find(({ uid }) => uid === member?.uid)
    const { phone = '', email = '', outside: { weixin = '' } = {} } = account ?? {}
    return ok({
      phone: hidden(phone),
      email: hidden(email),
      weixin,
      wechat: weixin,
      phone_enc: phone && encodeURIComponent(encipher(phone)),
      email_enc: email && encodeURIComponent(encipher(email)),
    })
  },

  'vyapi/user/check_login_type': call => ok({ is_password: flag(ownAccount(call).password) }),

  'vyapi/common/is_mobile': call => {
    const account = ownAccount(call)
    return ok({
      is_bind_phone: flag(account.phone),
      is_bind_email: flag(account.email),
      is_need_code: flag(wantsInvite(call.site, account)),
      is_bind_code: flag(account.invited),
    })
  },
}
