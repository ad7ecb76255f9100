import { toAddress } from './address'
import { closeOnBack, relaunch, topPage } from './navigation'
import './question.css'
import type { AppOutcome, PayApp, StorePurchase, SharedPage, SharePlace } from './shell'

const outcomes: Record<string, AppOutcome> = {
  完成: 'done',
  取消: 'cancelled',
  失败: 'failed',
  没有结果: 'unknown',
}

/** Members also switch back to this app by themselves: then the other one never answers. */
const silent = '直接返回'

/** Stands for another app: the member says how they leave it, "back" means 取消. */
function play(app: string, content: string, answers = Object.keys(outcomes)): Promise<string> {
  const dialog = document.createElement('dialog')
  dialog.className = 'kit-question'
  const heading = Object.assign(document.createElement('h2'), { textContent: `${app}（演示）` })
  const text = Object.assign(document.createElement('p'), { className: 'content', textContent: content })
  dialog.append(heading, text)

  return new Promise(resolve => {
    const leave = (choice: string) => {
      release?.()
      dialog.remove()
      if (choice !== silent) resolve(choice)
      // The phone tells only that this app is seen again.
      else document.dispatchEvent(new Event('visibilitychange'))
    }
    const page = topPage.value
    const release = page && closeOnBack(page, () => leave('取消'))
    const choices = [...answers, silent]
    for (const pair of [choices.slice(0, 2), choices.slice(2, 4), choices.slice(4)]) {
      const footer = document.createElement('footer')
      for (const choice of pair) {
        const className = choice === choices[0] ? 'confirm' : ''
        const button = Object.assign(document.createElement('button'), { textContent: choice, className })
        button.addEventListener('click', () => leave(choice))
        footer.append(button)
      }
      dialog.append(footer)
    }
    dialog.addEventListener('cancel', () => leave('取消'))
    // Nobody touches this app meanwhile.
    dialog.addEventListener('pointerdown', event => event.stopPropagation())
    document.querySelector('#app')?.append(dialog)
    dialog.showModal()
  })
}

const playOutcome = async (app: string, content: string) => outcomes[await play(app, content)] ?? 'unknown'

export const playShare = (place: SharePlace, { title, summary, link }: SharedPage) =>
  playOutcome(place === 'chat' ? '微信好友' : '朋友圈', [title, summary, link].join('\n'))

export const playVideo = (slot: string) => playOutcome('视频广告', `广告位 ${slot}`)

export async function playStore(productId: string): Promise<StorePurchase> {
  const outcome = await playOutcome('App Store', `商品 ${productId}`)
  return { outcome, receipt: outcome === 'done' ? `${productId}-${Date.now()}` : undefined }
}

const names: Record<PayApp, string> = { weixin: '微信支付', alipay: '支付宝' }

/** A paid order reaches the back end from the payment service, not from here: the demo order says where. */
export async function playPay(app: PayApp, order: unknown): Promise<AppOutcome> {
  const fields = typeof order === 'string' ? Object.fromEntries(new URLSearchParams(order)) : Object(order)
  const outcome = await playOutcome(names[app], `订单 ${fields.out_trade_no}\n金额 ${fields.total_amount} 元`)
  if (outcome === 'done') await fetch(fields.notify_url, { method: 'POST' })
  return outcome
}

/** Two people use other apps here: 小鹿 has bound hers to member 1, 阿远 comes to the community for the first time. */
export async function playLogin(app: string): Promise<string | undefined> {
  const choice = await play(app, '以哪个账号登录？', ['小鹿', '阿远', '取消', '失败'])
  if (choice === '失败') throw new Error('The app has failed')
  return choice === '取消' ? undefined : choice
}

/** A web page of DingTalk or Feishu, from which nothing leads back to the pages that were open. */
export async function playService(address: string) {
  const isFly = address.includes('feishu')
  const name = await playLogin(isFly ? '飞书' : '钉钉').catch(() => '')
  if (name === undefined) return
  const state = new URL(address).searchParams.get('state') ?? ''
  await relaunch(
    isFly
      ? toAddress('/user/login-reg/fly-authorize', { code: name && `fly-${name}`, state })
      : toAddress('/pages/index/logging', { type: 'ddlogin', code: name && `dingding-${name}` }),
  )
}
