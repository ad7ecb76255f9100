import { getUserId } from '@/api/api'
import { restartApp } from '@/kit/device'
import { onAppHide, onAppShow } from '@/kit/life'
import { useStore } from '@/store/root'

let timers: ReturnType<typeof setInterval>[] = []

const quietly = (task: () => Promise<unknown>) => () => void task().catch(() => {})

function startPolling() {
  const store = useStore()
  stopPolling()
  timers = [
    setInterval(
      quietly(() => store.getTableOpenAdvStore()),
      3_600_000,
    ),
    setInterval(
      quietly(async () => store.hasLogin && store.getMessage()),
      600_000,
    ),
  ]
}

const stopPolling = () => timers.forEach(clearInterval)

/** While members look at the app, its adverts and message counters stay fresh. */
export function startForegroundLife() {
  startPolling()
  onAppShow(startPolling)
  onAppHide(stopPolling)
  // In another tab of the browser somebody may have logged in or out.
  onAppShow(() => getUserId() !== (useStore().userInfo.uid ?? false) && restartApp())
}
