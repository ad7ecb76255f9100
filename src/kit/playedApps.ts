import { toAddress } from './address'
import { choose } from './dialogs'
import { relaunch } from './navigation'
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
async function play(app: string, content: string, answers = Object.keys(outcomes)) {
  // Whoever touches the question hasn't come back from the other app yet.
  const away = new AbortController()
  document.addEventListener('pointerdown', event => event.stopPropagation(), { signal: away.signal })
  const choice = await choose([...answers, silent], { title: `${app}（演示）`, content, showCancel: false })
  away.abort()
  if (choice !== silent) return choice ?? '取消'
  // The phone tells only that this app is seen again.
  document.dispatchEvent(new Event('visibilitychange'))
  return new Promise<never>(() => {})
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
