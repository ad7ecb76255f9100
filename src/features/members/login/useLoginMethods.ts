import { computed, ref } from 'vue'
import { isOn } from '@/api/reply'
import { useInit } from '@/store/init'

/** Which ways into an account the site's operator has opened. */
export function useLoginMethods() {
  const init = useInit()
  const method = (sign: string) => init.config.login_set[sign]
  const byCode = computed(() => isOn(method('mobile')?.status))
  const byPassword = computed(() => ['mobile_password', 'email'].some(sign => isOn(method(sign)?.status)))

  const settings = ref<'coming' | 'there' | 'missing'>('coming')

  /** Settings that didn't arrive when the app started are asked for again: nobody could log in without them. */
  async function loadMethods() {
    const isThere = byCode.value || byPassword.value || (await init.updateInitConfig())
    settings.value = isThere ? 'there' : 'missing'
  }

  return { method, byCode, byPassword, settings, loadMethods }
}
