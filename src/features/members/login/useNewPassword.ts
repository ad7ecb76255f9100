import { isOk, reasonOf } from '@/api/reply'
import { aesEncrypt } from '@/api/cipher'
import { contactKind, forgetPassword } from '@/api/account'
import { ask, toast } from '@/kit/dialogs'
import { back, pageStack, redirect, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'

const login = 'user/login-reg/adminlogin'

/** Gives an account a new password, then opens the login. */
export function useNewPassword() {
  const page = usePage()

  async function offerLogin() {
    const wants = await ask({ content: '修改密码成功', cancelText: '确定', confirmText: '去登录' })
    if (wants) await (pageStack.value.at(-2)?.route === login ? back() : redirect(`/${login}`))
  }

  /** `code` proves whose account it is. After a refusal the member is told the reason, and it is returned. */
  return async (account: string, code: string, password: string, call = forgetPassword) => {
    const reply = await call({
      phone: aesEncrypt(account),
      password: aesEncrypt(password),
      quick_verify: code,
      type: contactKind(account),
    })
    const reason = isOk(reply) ? '' : reasonOf(reply)
    if (reason) toast(reason)
    else if (topPage.value === page) void offerLogin()
    else toast('修改密码成功')
    return reason
  }
}
