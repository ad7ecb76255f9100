import { holdBack, topPage } from './navigation'
import './question.css'
import type { Outcome, PayApp, SharedPage } from './shell'

const choices: [Outcome, string][] = [
  ['done', '完成'],
  ['cancelled', '取消'],
  ['failed', '失败'],
  ['unknown', '没有结果'],
]

/** Stands for another app: the member says how they leave it. */
function play(app: string, content: string): Promise<Outcome> {
  const dialog = document.createElement('dialog')
  dialog.className = 'kit-question'
  const heading = Object.assign(document.createElement('h2'), { textContent: `${app}（演示）` })
  const text = Object.assign(document.createElement('p'), { className: 'content', textContent: content })
  dialog.append(heading, text)

  return new Promise(resolve => {
    const leave = (outcome: Outcome) => {
      release?.()
      dialog.remove()
      resolve(outcome)
    }
    const page = topPage.value
    const release = page && holdBack(page, () => leave('cancelled'))
    for (const pair of [choices.slice(0, 2), choices.slice(2)]) {
      const footer = document.createElement('footer')
      for (const [outcome, textContent] of pair) {
        const className = outcome === 'done' ? 'confirm' : ''
        const button = Object.assign(document.createElement('button'), { textContent, className })
        button.addEventListener('click', () => leave(outcome))
        footer.append(button)
      }
      dialog.append(footer)
    }
    dialog.addEventListener('cancel', () => leave('cancelled'))
    document.querySelector('#app')?.append(dialog)
    dialog.showModal()
  })
}

export const playShare = (place: 'chat' | 'moments', { title, summary, link }: SharedPage) =>
  play(place === 'chat' ? '微信好友' : '朋友圈', [title, summary, link].join('\n'))

const names: Record<PayApp, string> = { weixin: '微信支付', alipay: '支付宝' }

/** A paid order reaches the back end from the payment service, not from here: the demo order says where. */
export async function playPay(app: PayApp, order: unknown): Promise<Outcome> {
  const fields = typeof order === 'string' ? Object.fromEntries(new URLSearchParams(order)) : Object(order)
  const outcome = await play(names[app], `订单 ${fields.out_trade_no}\n金额 ${fields.total_amount} 元`)
  if (outcome === 'done') await fetch(fields.notify_url, { method: 'POST' })
  return outcome
}
