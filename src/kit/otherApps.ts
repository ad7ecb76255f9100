import { answerOf, isDone, type Manner, type Visit } from './answerOf'
import { type AppOutcome, type PayApp, type SharedPage, type SharePlace, shell } from './shell'

/** The demo community has nobody's real money or chats: a dialog stands for the other apps and offers every outcome. */
const isDemo = !import.meta.env.VITE_BASE_URL
const actors = () => import('./playedApps')

const share =
  shell.share ?? (isDemo ? async (...given) => (await actors()).playShare(...given) : shareFromBrowser)
const pay = shell.pay ?? (isDemo ? async (...given) => (await actors()).playPay(...given) : undefined)
const video = shell.rewardedVideo ?? (isDemo ? async slot => (await actors()).playVideo(slot) : undefined)

const buy = shell.buy ?? (isDemo ? async id => (await actors()).playStore(id) : undefined)

/** Whether the phone's own store sells things for this app. */
export const hasStore = Boolean(buy)

/** Buys a product of the phone's own store. `keep` gets the receipt, however late it comes: the money is gone by then. */
export const buyInStore = (productId: string, keep: (receipt: string) => void) =>
  settled(
    buy &&
      (async () => {
        const { outcome, receipt } = await buy(productId).finally(null)
        if (receipt) keep(receipt)
        return receipt ? 'done' : outcome === 'done' ? 'unknown' : outcome
      }),
  )

/** Brings back what was bought there on another phone. True once it is done. */
export const restorePurchases = async () =>
  !shell.restorePurchases || isDone(shell.restorePurchases, { patience: 30_000 })

/** Whether pictures can be shared. The browser's own sheet can't do it: it opens only right after a tap. */
export const canSharePictures = Boolean(shell.share) || isDemo

/** Whether pages can be shared at all: some browsers have no sheet for it. */
export const canShare = canSharePictures || 'share' in navigator

/** Whether orders can be handed to payment apps here. */
export const hasPayApps = Boolean(pay)

/** Sends a page to a chat, or shows it in the member's moments. */
export const sharePage = (place: SharePlace, page: SharedPage) => settled(() => share(place, page))

/** Opens a payment app for an order of the back end. */
export const payWith = (app: PayApp, order: unknown) =>
  settled(pay && (() => pay(app, order)), { leavesApp: true })

/** Whether there are adverts that members are paid to see. */
export const hasAdverts = Boolean(video)

/** Shows such an advert. */
export const watchVideo = (slot: string) => settled(video && (() => video(slot)))

const plain: AppOutcome[] = ['done', 'cancelled', 'failed']

/** Silence, an error and words that nobody knows don't tell how it has ended there: it may be paid. */
async function settled(visit?: () => Visit<AppOutcome>, manner?: Manner): Promise<AppOutcome> {
  if (!visit) return 'failed'
  const answer = await answerOf(visit, manner).catch(console.error)
  return plain.find(outcome => outcome === answer) ?? 'unknown'
}

/** The browser's own sheet lets the member choose a chat; the app can't choose one. */
async function shareFromBrowser(_: string, { title, summary, link }: SharedPage): Promise<AppOutcome> {
  try {
    await navigator.share({ title, text: summary, url: link })
    return 'done'
  } catch (error) {
    return error instanceof DOMException && error.name === 'AbortError' ? 'cancelled' : 'failed'
  }
}
