import { computed, ref } from 'vue'
import { isUnknown, whyNoLogin } from '@/api/accountReply'
import { infoOf, isOk, type Reply } from '@/api/reply'
import { type BindInfo } from '@/api/bindings'
import { quickVerify, sendEmailCode } from '@/api/account'
import { isOffered } from '@/features/members/login'
import { stayed } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { dropWriting, heldUntilRestart } from '@/store/keptWriting'
import { useCodeRequest } from '@/ui/fields/useCodeRequest'
import { useComplaint } from '@/ui/fields/useComplaint'
import { withSpinner } from '@/ui/withSpinner'
import { boundAccount, type Contact, useOwnAccount } from './useOwnAccount'

/** All of them get the number or address enciphered, as the back end has sent it. */
interface Calls {
  check: (account: string, code: string, contact: Contact) => Promise<Reply>
  /** In place of the usual calls that send a code. */
  send?: Partial<Record<Contact, (account: string) => Promise<Reply>>>
}
const usual = {
  phone: (phone: string) => quickVerify({ phone }),
  email: (email: string) => sendEmailCode({ email }),
}

export type ContactProof = ReturnType<typeof useContactProof>

/**
 * Proves with a code that the account's number or address is the member's. `<ContactProof :proof>` draws it.
 * `first` says which of them, until the member chooses.
 */
export function useContactProof({ check, send }: Calls, first: (bound: Partial<BindInfo>) => Contact) {
  const bound = useOwnAccount()
  const chosen = ref<Contact>()
  const contact = computed(() => chosen.value ?? first(bound.value))
  const { route } = usePage()
  /** What was sent to the number opens nothing for the address. */
  function codeFor(contact: Contact) {
    const name = `proof for ${route} by ${contact}`
    const proof = heldUntilRestart(name, () => ({ code: '', waitEnd: 0 }))
    return { name, proof, request: useCodeRequest(proof) }
  }
  const codes = { phone: codeFor('phone'), email: codeFor('email') }
  const code = computed({
    get: () => codes[contact.value].proof.code,
    set: typed => void (codes[contact.value].proof.code = typed),
  })
  const request = computed(() => codes[contact.value].request)
  const { wrong, complain } = useComplaint<'code'>()

  /** Whether the code has all its digits. If not, the member is told. */
  function isWhole() {
    if (code.value.length === 6) return true
    void complain('code', code.value ? '请输入正确的验证码' : '请输入验证码')
    return false
  }

  return {
    contact,
    /** The number or address, partly hidden, as members see it. */
    shown: computed(() => bound.value[contact.value] ?? ''),
    code,
    request,
    wrong,
    isWhole,
    ask: () =>
      request.value.send(async () =>
        ({ ...usual, ...send })[contact.value](await boundAccount(contact.value)),
      ),

    /** Checks the code. Gives the answer only when the code was right, and the member is still here. */
    async prove() {
      if (!isWhole()) return undefined
      const isHere = stayed()
      const reply = await withSpinner(
        boundAccount(contact.value).then(account => check(account, code.value, contact.value)),
      )
      if (isOk(reply) && !isUnknown(reply)) {
        dropWriting(codes[contact.value].name)
        return isHere() ? reply : undefined
      }
      void complain('code', infoOf(reply) || whyNoLogin(reply))
      return undefined
    },

    /** The address in place of the number, or the other way round, if the account has both. */
    other: computed<Contact | undefined>(() => {
      const next = contact.value === 'phone' ? 'email' : 'phone'
      return isOffered(next === 'phone' ? 'mobile_password' : 'email') && bound.value[next] ? next : undefined
    }),
    change: (next: Contact) => void (chosen.value = next),
  }
}
