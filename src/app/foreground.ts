import { onAppHide, onAppShow } from '@/kit/life'
import { loginToken, loginUser } from '@/api/session'
import { onChangedElsewhere } from '@/kit/storage'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { followOtherWindows } from './storedLogin'

let timers: ReturnType<typeof setInterval>[] = []

const hour = 3_600_000
let askedForAdvert = Date.now()
function askForAdvert() {
  askedForAdvert = Date.now()
  void useStore().getTableOpenAdvStore()
}

function startPolling() {
  const store = useStore()
  stopPolling()
  timers = [setInterval(askForAdvert, hour), setInterval(() => store.hasLogin && store.getMessage(), 600_000)]
}

/** Asks for what the site has changed meanwhile: a phone keeps the app open for days. */
function renew() {
  void useInit().updateInitConfig()
  if (Date.now() - askedForAdvert >= hour) askForAdvert()
}

const stopPolling = () => timers.forEach(clearInterval)

/** While members look at the app, its adverts and message counters stay fresh. */
export function startForegroundLife() {
  startPolling()
  onAppShow(startPolling)
  onAppShow(renew)
  onAppHide(stopPolling)
  onAppShow(followOtherWindows)
  onChangedElsewhere(key => [loginToken.name, loginUser.name].includes(key), followOtherWindows)
}
