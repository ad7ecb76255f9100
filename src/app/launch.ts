import { watch, watchEffect } from 'vue'
import { censusClick } from '@/api/counters'
import { getStaticFilePath } from '@/api/settings'
import type { Query } from '@/kit/address'
import { historyPosition, restartApp } from '@/kit/history'
import { addFont } from '@/kit/fonts'
import { wait } from '@/kit/life'
import { topPage, onNavigated } from '@/kit/navigation'
import { networkType } from '@/kit/network'
import { shell } from '@/kit/shell'
import { chosenFontLevel } from '@/store/fontLevel'
import { useInit } from '@/store/init'
import { noteInvitation } from '@/store/invitation'
import { isAskedAbout, keptOrders, receipts } from '@/store/keptOrders'
import { keptRecord, keptRecords } from '@/store/keptRecord'
import { markLaunched } from '@/store/launched'
import { useStore } from '@/store/root'
import { openLink } from '@/store/wayfinding'
import { flushCaches } from './cacheFlush'
import { startForegroundLife } from './foreground'
import { restoreLogin } from './storedLogin'
import { countPageView, countUser, isKnownPhone } from './usage'

const fonts = {
  PuHui: 'AlibabaPuHuiTi_2_55_Regular.woff2',
  PuHui75: 'AlibabaPuHuiTi_2_75_SemiBold.woff2',
  PuHuiNum75: 'subset-AlibabaPuHuiTi_2_75_SemiBold.woff2',
  PuHuiNum95: 'subset-AlibabaPuHuiTi_2_95_ExtraBold.woff2',
  YouSheBiaoTiHeiWf: 'YouSheBiaoTiHei.woff2',
  ysbicon: 'YouSheBiaoTiHei-2.ttf',
}

/**
 * Everything that happens once, when the app starts. `query` belongs to the address that opened it. The site's settings
 * are asked for first, but nothing waits for them; next come the calls of the first page, and then all others.
 */
export async function launch(query: Query) {
  const store = useStore()
  for (const [family, file] of Object.entries(fonts)) addFont(family, getStaticFilePath(file))
  watchEffect(followFontLevel)
  void askForSettings()
  await restoreLogin().catch(error => console.error('自动登录失败', error))
  void keepInviteCode(query)
  markLaunched()

  await wait()
  restartOnceOnline()
  listenToPush()
  startForegroundLife()
  if (isKnownPhone.get()) void flushCaches()
  void store.getUniAd()
  void store.getTableOpenAdvStore({ is_first: 1 })
  void countUser()
  if (store.hasLogin) {
    void store.getBindAccount()
    void store.getMessage()
    if (query.click_id) void censusClick({ id: query.click_id })
  } else {
    // A member's rights are asked for with the login.
    void store.checkAndUpdateUserPower()
    void store.renewMember()
  }
  watch(whoseOrders, claimPurchases, { immediate: true })
  countPageView()
  onNavigated(countPageView)
}

/** The member's own choice, or else the site's. */
function followFontLevel() {
  useStore().setFontLevel(chosenFontLevel() ?? useInit().config.font_size_choose)
}

/** Asks for the site's settings until they are there: without them, pages lack what the site offers. */
async function askForSettings() {
  for (let pause = 3000; !(await useInit().updateInitConfig()); pause *= 2) await wait(pause)
}

const openOrders = () => keptOrders.all().filter(isAskedAbout)
/** Changes with the member and with the orders whose payment may still arrive, in any window. */
const whoseOrders = () => [useStore().userInfo.uid, ...openOrders().map(({ order }) => order.orderId)].join()
/** As an earlier version of the app has kept them. */
const hasEarlierOrders = () => !!keptRecords('order.').length || !!keptRecord('courses to deliver').get()
async function claimPurchases() {
  if (receipts.get()?.length || openOrders().length || hasEarlierOrders())
    await (await import('@/features/shop/payment')).claimPurchases()
}

/** Only a start without a network is watched; a page that loses it later says so itself. */
function restartOnceOnline() {
  if (networkType() !== 'none') return
  const timer = setInterval(() => {
    if (networkType() === 'none') return
    clearInterval(timer)
    restartApp()
  }, 1000)
}

function listenToPush() {
  shell.setBadge(0)
  shell.onPush(message => shell.notify(message))
  if (!shell.privacyAgreed) return
  shell.onPushTap(({ payload }) => {
    const url = payload?.url
    if (url) setTimeout(() => openLink(url), 1000)
  })
}

/** Whoever comes with a member's link is counted as invited by that member. */
async function keepInviteCode({ code, scene }: Query) {
  // After a reload the code on the top page is another thing, and so is a ticket's, which is checked by its link.
  if (historyPosition() > 0 || topPage.value?.route.startsWith('packageC/activity/verification_')) return
  const invite_code = inviteCodeIn(code || scene || '')
  if (invite_code) await noteInvitation(invite_code)
}

/** Codes have 7 characters and may stand in quotes. */
export function inviteCodeIn(text: string) {
  if (text.length === 7) return text
  return text.length === 9 ? text.replaceAll('"', '') : ''
}
