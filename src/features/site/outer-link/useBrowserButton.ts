import { type Ref, watch } from 'vue'
import { openBrowser } from '@/kit/device'
import { onBarButton, usePage } from '@/kit/page'

/** Adds a button that opens an outside page in the browser. Many don't work inside another page. */
export function useBrowserButton(address: Readonly<Ref<string | undefined>>) {
  const page = usePage()
  watch(address, () => (page.bar.buttons = [{ text: '浏览器打开' }]))
  onBarButton(() => address.value && openBrowser(address.value))
}
