import { computed, ref } from 'vue'
import { isOn } from '@/api/reply'
import { useInit } from '@/store/init'

/** Whether the site's operator allows this way to log in. */
export const isOffered = (sign: string) => isOn(useInit().config.login_set[sign]?.status)

/** The site's own ways to log in. */
export function useLoginMethods() {
  const init = useInit()
  const byCode = computed(() => isOffered('mobile'))
  const byPassword = computed(() => ['mobile_password', 'email'].some(isOffered))

  const settings = ref<'coming' | 'there' | 'missing'>('coming')

  /** Asks for the site's settings again when they didn't come at the start: without them nobody can log in. */
  async function loadMethods() {
    const isThere = byCode.value || byPassword.value || (await init.updateInitConfig())
    settings.value = isThere ? 'there' : 'missing'
  }

  return { byCode, byPassword, settings, loadMethods }
}
