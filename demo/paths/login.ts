import { randomInt, randomUUID } from 'node:crypto'
import type { Account } from '../accounts'
import { type Call, type Paths, flag, loggedIn, ok, refuse } from '../call'
import { decipher, encipher } from '../cipher'
import { loginResult } from '../login'
import type { Site } from '../site'

const isPhone = (text: string) => /^1[13-9]\d{9}$/.test(text)
const isEmail = (text: string) => /^\S+@\S+\.\S+$/.test(text)

const accountOf = ({ accounts }: Site, name: string) =>
  accounts.find(({ phone, email }) => name && (name === phone || name === email))

/** There is no phone to receive the code: the member reads it in a toast, and has to keep it in mind. */
function sendCode({ codes }: Site, name: string) {
  if (!isPhone(name) && !isEmail(name)) return refuse('请输入正确的手机号或邮箱')
  const code = String(randomInt(10, 100)).repeat(3)
  codes.set(name, code)
  return ok(`验证码已发送：${code}`)
}

const codeFits = ({ codes }: Site, name: string, code: unknown) => !!code && codes.get(name) === String(code)
const wrongCode = refuse('验证码错误')

function enter(site: Site, { uid }: Account) {
  const member = site.member(uid)
  return !member || member.disabled ? refuse('该账号已被禁用') : ok(loginResult(site, member))
}

function register({ site, fields }: Call) {
  const name = decipher(fields.phone)
  if (!codeFits(site, name, fields.verify)) return wrongCode
  if (accountOf(site, name)) return refuse('该账号已注册，请直接登录')
  site.codes.delete(name)
  const uid = Math.max(...site.community.members.map(member => member.uid)) + 1
  const nickname = `新朋友${name.replace(/@.*/, '').slice(-4)}`
  const member = { uid, nickname, signature: '', region: '浙江', sex: 0 as const, level: 1, joined: 0 }
  site.community.members.push(member)
  const phone = isPhone(name) ? name : ''
  site.accounts.push({ uid, phone, email: phone ? '' : name, password: decipher(fields.password) })
  return ok(loginResult(site, member, 1))
}

/** Sets a password; who isn't logged in proves with a code that the account is theirs. */
function setPassword({ site, fields }: Call) {
  const name = decipher(fields.phone)
  const account = accountOf(site, name)
  if (!account) return refuse('该账号尚未注册')
  if (!codeFits(site, name, fields.quick_verify)) return wrongCode
  const password = decipher(fields.password)
  if (password.length < 6) return refuse('密码至少 6 位')
  site.codes.delete(name)
  account.password = password
  return ok('密码修改成功')
}

/** Ties a phone number or address to the caller's account. */
function bind(call: Call) {
  const { uid } = loggedIn(call)
  const { site, fields } = call
  const name = decipher(fields.phone)
  if (!codeFits(site, name, fields.quick_verify)) return wrongCode
  const account = site.accounts.find(account => account.uid === uid)
  const owner = accountOf(site, name)
  if (!account || (owner && owner !== account)) return refuse('已被其他账号绑定')
  site.codes.delete(name)
  account[isPhone(name) ? 'phone' : 'email'] = name
  return ok({ info: '绑定成功' })
}

const hidden = (text: string) => text.replace(/^(.{3}).*(.{4})$/, '$1****$2')

export const login: Paths = {
  'vyapi/csrf/getToken': ({ site }) => {
    const csrf_token = randomUUID()
    site.csrfTokens.add(csrf_token)
    return ok({ csrf_token })
  },

  'vyapi/user/quickVerify': ({ site, fields }) => sendCode(site, decipher(fields.phone)),
  'vyapi/user/emailSend': ({ site, fields }) => sendCode(site, decipher(fields.email)),
  'vyapi/user/bindingEmailSend': ({ site, fields }) => sendCode(site, decipher(fields.email)),

  'vyapi/User/quickCheckVerify': ({ site, fields }) => {
    const name = decipher(fields.phone)
    if (!codeFits(site, name, fields.quick_verify)) return wrongCode
    const account = accountOf(site, name)
    // The registration that follows sends the same code again.
    if (!account) return ok({ is_exit: 0, info: '该账号尚未注册' })
    site.codes.delete(name)
    return enter(site, account)
  },

  'vyapi/User/quickRegister': register,

  'vyapi/user/passwordLogin': ({ site, fields }) => {
    const account = accountOf(site, decipher(fields.phone))
    const password = decipher(fields.password)
    return account && password && account.password === password
      ? enter(site, account)
      : refuse('账号或密码错误')
  },

  'vyapi/user/passwordEdit': setPassword,
  'vyapi/user/forgetPassword': setPassword,

  'vyapi/user/CheckVerifyBind': bind,
  // Looks at the code that went to the old number before a new one is bound.
  'vyapi/user/CheckVerifyBindDel': call => {
    loggedIn(call)
    const name = decipher(call.fields.phone)
    if (!codeFits(call.site, name, call.fields.quick_verify)) return wrongCode
    call.site.codes.delete(name)
    return ok({ info: '验证成功' })
  },

  'vyapi/user/logout': ({ site, request }) => {
    site.tokens.drop(request.headers.get('Access-Token') ?? '')
    return ok({ info: '已退出登录' })
  },

  // Asked at every launch, by guests too: a demand for a login here would open the login page on them.
  'vyapi/user/UserBindInfo': ({ site, member }) => {
    const { phone = '', email = '' } = site.accounts.find(({ uid }) => uid === member?.uid) ?? {}
    return ok({
      phone: hidden(phone),
      email: hidden(email),
      weixin: '',
      phone_enc: phone && encodeURIComponent(encipher(phone)),
      email_enc: email && encodeURIComponent(encipher(email)),
    })
  },

  'vyapi/user/check_login_type': call => {
    const { uid } = loggedIn(call)
    return ok({
      is_password: flag(call.site.accounts.some(account => account.uid === uid && account.password)),
    })
  },

  'vyapi/common/is_mobile': call => {
    const { uid } = loggedIn(call)
    const account = call.site.accounts.find(account => account.uid === uid)
    return ok({
      is_bind_phone: flag(account?.phone),
      is_bind_email: flag(account?.email),
      is_need_code: 0,
      is_bind_code: 0,
    })
  },
}
