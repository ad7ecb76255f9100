import { computed, ref, toRef } from 'vue'
import { isEmail, isPhone, readPhone } from '@/ui/fields/accountRules'
import { useCodeRequest } from '@/ui/fields/useCodeRequest'
import { useComplaint } from '@/ui/fields/useComplaint'
import { type Proof, useTyped } from './typed'
import { useLoginMethods } from './useLoginMethods'

/**
 * A form for a number or an address, the code that was sent there, and a new password: `<ContactFields>`. `isOpen` tells
 * whether the site takes the one or the other.
 */
export function useContactForm(proof: Proof, isOpen: (sign: 'mobile_password' | 'email') => boolean) {
  const typed = useTyped()
  const byEmail = ref(false)
  // Both keep what was typed while the form asks for the other one.
  const phone = ref(typed.account.includes('@') ? '' : readPhone(typed.account))
  const email = ref(typed.account.includes('@') ? typed.account : '')
  const contact = computed({
    get: () => (byEmail.value ? email.value : phone.value),
    set(text) {
      if (byEmail.value) email.value = text
      else phone.value = text
      typed.account = text
    },
  })
  const password = toRef(proof, 'password')
  const code = toRef(proof, 'code')

  void useLoginMethods()
    .loadMethods()
    .then(() => {
      byEmail.value = !isOpen('mobile_password') || (isOpen('email') && typed.account.includes('@'))
    })

  const request = useCodeRequest(proof)
  const { wrong, complain } = useComplaint<'contact' | 'password' | 'code'>()

  function fits() {
    if (byEmail.value ? isEmail(contact.value) : isPhone(contact.value)) return true
    void complain('contact', byEmail.value ? '请输入正确格式的邮箱' : '请输入正确格式的手机号')
    return false
  }

  return {
    byEmail,
    /** Whether the form can ask for an address in place of the number, or the other way round. */
    hasBoth: computed(() => isOpen('mobile_password') && isOpen('email')),
    contact,
    password,
    code,
    request,
    wrong,
    complain,
    fits,

    mayAskForCode() {
      if (contact.value && password.value) return fits()
      const name = byEmail.value ? '邮箱号' : '手机号'
      void complain(contact.value ? 'password' : 'contact', `${name}或密码不能为空`)
      return false
    },

    isComplete() {
      const empty =
        (!contact.value && 'contact') || (!password.value && 'password') || (!code.value && 'code')
      if (empty) void complain(empty, '输入框不能为空')
      else if (!fits()) return false
      else if (password.value.length < 6) void complain('password', '密码不能少于6位')
      else return true
      return false
    },
  }
}

export type ContactForm = ReturnType<typeof useContactForm>
