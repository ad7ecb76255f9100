import { type Ref, watchEffect } from 'vue'
import { openBrowser } from '@/kit/device'
import { usePage } from '@/kit/page'

/** Adds a button that opens an outside page in the browser. Many don't work inside another page. */
export function useBrowserButton(address: Readonly<Ref<string | undefined>>) {
  const { bar } = usePage()
  watchEffect(() => {
    const to = address.value
    bar.button = to ? { text: '浏览器打开', tap: () => openBrowser(to) } : undefined
  })
}
