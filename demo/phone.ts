/*
 * No phone receives the codes of the demo site: they stand in a toast. As a phone's keyboard would, this offers the
 * last one until it is typed, and types it when it is tapped. Only `npm start` has it.
 */

const offer = document.createElement('button')
offer.style.cssText =
  'position:fixed;z-index:9999;bottom:24px;left:50%;translate:-50%;padding:12px 20px;border-radius:22px;background:#fff;color:#1f2329;font-size:15px;box-shadow:0 2px 16px #0003'
let code = ''

const field = () =>
  [...document.querySelectorAll<HTMLInputElement>('.page:not([inert]) [autocomplete=one-time-code]')].at(-1)

offer.addEventListener('click', () => {
  const input = field()
  if (!input) return
  input.value = code
  input.dispatchEvent(new Event('input', { bubbles: true }))
})
document.addEventListener('input', ({ target }) => {
  if (target instanceof HTMLInputElement && target.value === code) offer.remove()
})

new MutationObserver(() => {
  offer.hidden = !field()
  const toast = document.querySelector('#app > .layer > [role=status]')?.textContent ?? ''
  const [, sent = code] = /^验证码已发送.*：(\d{6})$/.exec(toast) ?? []
  if (sent === code) return
  code = sent
  offer.textContent = `来自短信：${code}`
  document.body.append(offer)
}).observe(document.body, { childList: true, subtree: true, characterData: true })

export {}
