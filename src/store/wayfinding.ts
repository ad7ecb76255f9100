import { isPartOfLogin } from '@/api/loginWatch'
import { type Id, isOn, isSameId } from '@/api/reply'
import { deployAddress, loginPage } from '@/api/settings'
import { getUserId } from '@/api/session'
import { parseAddress, toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { randomId } from '@/kit/device'
import { notePlaces } from '@/kit/keptPlace'
import {
  back,
  isAddress,
  isTab,
  type Left,
  type Page,
  pagesAbove,
  pageStack,
  push,
  redirect,
  relaunch,
  reopen,
  switchTab,
  topPage,
} from '@/kit/navigation'
import type { Address } from '@/kit/route'
import { loginApps } from '@/kit/loginApps'
import { windowItem } from '@/kit/windowId'
import { hasBoughtAsGuest } from './guestBuyer'
import { useInit } from './init'

export const homePage = '/pages/index/index'

/** Opens a page or a tab. */
export const routerTo = ({ url }: { url: Address }) => (isTab(url) ? switchTab(url) : push(url))

export const backOrSwitchTab = (tab: Address = homePage) =>
  pageStack.value.length > 1 ? back() : switchTab(tab)
export const backOrHome = () => backOrSwitchTab()

/** Closes every page and opens one over the home tab: "back" leads there, not out of the app. */
export const openOverHome = (address: Address) =>
  reopen([
    { address: homePage, id: randomId() },
    { address, id: randomId() },
  ])

/** Links into a mini program can't be followed here. */
export const isMiniProgramLink = (link: string) => /(^|[?&])(wxid|path)=/.test(link)

/** Addresses of pages that the site itself has led to. */
const openedBySite = new Set<string>()
const addressOf = ({ route, query }: Pick<Page, 'route' | 'query'>) => toAddress(`/${route}`, query)

/** Whether the site itself has led to a page. If not, a page that shows an outside address asks the member first. */
export const isOpenedBySite = (page: Page) => openedBySite.has(addressOf(page))

/** The page to which a text leads: by its address, or by a link to it as members and operators copy it. */
export function pageAt(text: string): Address | undefined {
  const app = new URL(deployAddress)
  const link = URL.canParse(text) ? new URL(text) : undefined
  const isOwn = link?.origin === app.origin && link.pathname === app.pathname
  const address = isOwn ? link.hash.slice(2) || homePage : text
  if (!isAddress(address)) return undefined
  const { route, query } = parseAddress(address)
  // It greets those who come from outside.
  delete query.h5guide
  return toAddress(`/${route}`, query)
}

/**
 * Follows a link that the site's operator set: to a page, a tab or, unless `blank`, an outside address. One that the app
 * itself writes has to be an address.
 */
export async function openLink<Link extends string>(
  link: string extends Link ? Link : Address,
  { blank = false } = {},
) {
  if (!link) return
  if (isMiniProgramLink(link)) return toast('请在微信小程序中打开')
  const page = pageAt(link)
  const address = page ?? toAddress('/packageB/publish/outer-link', { url: link })
  openedBySite.add(address)
  if (page || !blank) await routerTo({ url: address })
}

// Logging in, and back to where the member was

/** The address of the top page; it can be opened again as it is. */
function currentPageAddress() {
  const page = topPage.value
  return page ? addressOf(page) : homePage
}

/** The ids of the pages that were open when a login expired or ended in another window, and whose they are. */
const left = windowItem<{ uid: Id; pages: string[] }>('leftPages')
export const leavePages = (uid: Id) => left.set({ uid, pages: pageStack.value.map(({ id }) => id) })

interface WayBack {
  /** The member to whom the pages belong: nobody else gets there. */
  owner?: Id
  /** The page's id. */
  id?: string
  /** The pages that lay below, the lowest first. */
  below?: Left[]
}

/** Where the next login leads. */
export const afterLogin = windowItem<string>('loginRedirectUrl')
const keptWay = windowItem<WayBack>('loginWayBack')
/** Notes where the next login leads. */
export function leadBackTo(address: Address, way: WayBack = {}) {
  afterLogin.set(address)
  keptWay.set(way)
}
export const wayBack = (): WayBack => keptWay.get() ?? {}
/** Whether whoever is logged in now may go back there: pages that were another member's stay closed. */
export function isWayBackOwn() {
  const { owner } = wayBack()
  return !owner || isSameId(owner, getUserId())
}

/** Opens the login page, in place of all pages when told to; after the login the member comes back. */
export async function navToLoginUrl({ replaceAll = false } = {}) {
  const oneTap = loginApps.carrier && isOn(useInit().config.login_set.mobile_onclick?.status)
  const address: Address = oneTap ? '/user/login-reg/login-reg' : loginPage
  const top = topPage.value?.route
  // It is open already: pages below it may still make calls that want a login.
  if (top === parseAddress(address).route) return

  const content = '当前设备已有购买内容，登录后将会同步购买内容到登录账户'
  if (hasBoughtAsGuest.get() && !(await ask({ content, confirmText: '登录' }))) return
  // Between the login's own pages the way back stays what it was.
  if (!isPartOfLogin(top)) {
    const { uid, pages = [] } = left.get() ?? {}
    const isLeft = (page?: Page) => !!page && pages.includes(page.id)
    const owner = isLeft(topPage.value) ? uid : undefined
    const below = pageStack.value
      .slice(0, -1)
      .filter(page => !isPartOfLogin(page.route) && (owner || !isLeft(page)))
      .map(page => ({ address: addressOf(page), id: page.id }))
    leadBackTo(currentPageAddress(), { owner, id: topPage.value?.id, below })
    notePlaces()
  }
  await (replaceAll ? relaunch : push)(address)
}

// Writing a post, and back to where the member was

/** How many pages lie above the one with that address; -1 when it isn't open. */
function depthOf(address: Address) {
  const { route, query } = parseAddress(address)
  const isIt = (page: Page) =>
    page.route === route && Object.entries(query).every(([key, value]) => page.query[key] === value)
  return pagesAbove(isIt)
}

/** Opens a page in place of this one. If the same page lies right below already, that one goes, too. */
export async function landOn(address: Address) {
  if (depthOf(address) === 1) await back()
  await redirect(address)
}

/** Goes back to a page, however far below it lies; when it isn't open, it takes the place of this one. */
export function returnTo(address: Address, otherwise: (address: Address) => Promise<unknown> = redirect) {
  const depth = depthOf(address)
  return depth > 0 ? back(depth) : otherwise(address)
}

const publishedFrom = windowItem<string>('publishBackPath')
/** Notes this page, to which the publishing pages lead back. Call it before you open them. */
export const updateBackPath = () => publishedFrom.set(currentPageAddress())

/** Leaves the publishing pages. */
export function jumpPublishBackPath() {
  const address = publishedFrom.get() ?? ''
  if (!isAddress(address)) return switchTab(homePage)
  if (isTab(address)) return switchTab(address)
  const fromChooser = topPage.value?.route === 'packageB/publish/publish-select'
  return fromChooser ? switchTab(homePage) : redirect(address)
}
