import { type Ref, watch } from 'vue'
import { openBrowser } from '@/kit/device'
import { onBarButton, usePage } from '@/kit/page'

/** Many sites refuse to be shown inside another page, or need the storage that they don't have there. */
export function useBrowserButton(address: Readonly<Ref<string | undefined>>) {
  const page = usePage()
  watch(address, () => (page.bar.buttons = [{ text: '浏览器打开' }]))
  onBarButton(() => address.value && openBrowser(address.value))
}
