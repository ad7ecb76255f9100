import type { App } from 'vue'
import { date } from '@/api/api'
import { getStaticFilePath } from '@/api/settings'
import { useStore } from '@/store/root'

const filters = {
  /** Two decimals; nothing for a price that is 0 or missing. */
  price: (value: number | string | undefined) => (value ? parseFloat(String(value)).toFixed(2) : ''),
  dateFormat: (time: number | string | undefined) => (time ? date('Y-m-d H:i:s', time) : ''),
}

declare module 'vue' {
  interface ComponentCustomProperties {
    $filters: typeof filters
    /** Grows a size with the font level. */
    $size: ReturnType<typeof useStore>['followSysSize']
    getStaticFilePath: typeof getStaticFilePath
  }
}

/** What templates use without importing it. */
export function installGlobals(app: App) {
  const { followSysSize } = useStore()
  Object.assign(app.config.globalProperties, { $filters: filters, $size: followSysSize, getStaticFilePath })
}
