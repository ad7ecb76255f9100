import { computed, ref } from 'vue'
import { isOn } from '@/api/reply'
import { useInit } from '@/store/init'

/** The ways to log in that the site's operator allows. */
export function useLoginMethods() {
  const init = useInit()
  const method = (sign: string) => init.config.login_set[sign]
  const byCode = computed(() => isOn(method('mobile')?.status))
  const byPassword = computed(() => ['mobile_password', 'email'].some(sign => isOn(method(sign)?.status)))

  const settings = ref<'coming' | 'there' | 'missing'>('coming')

  /** Asks for the site's settings again when they didn't come at the start: without them nobody can log in. */
  async function loadMethods() {
    const isThere = byCode.value || byPassword.value || (await init.updateInitConfig())
    settings.value = isThere ? 'there' : 'missing'
  }

  return { method, byCode, byPassword, settings, loadMethods }
}
