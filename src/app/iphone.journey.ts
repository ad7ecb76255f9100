/*
 * Plays a member's visits in WebKit against a demo site: everyday use, going back after a reload,
 * a lost network and the return from another site. Each test opens a phone of its own and steers
 * it by the texts on the screen. Where the network matters, `line` drops the requests that match
 * its pattern until it comes back. Functions given to `phone.run` are executed in the page, so
 * they can't see this file's variables and get what they need as arguments.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { beforeEach, expect, test } from 'vitest'
import { lacksWebKit } from '../../scripts/browsers'
import { demoSite } from '../../test/openApp'
import { openLine } from '../../test/openLine'
import { goTo, openWebKit } from '../../test/openWebKit'

// Without WebKit the tests are skipped instead of failing, and the answer of `lacksWebKit` is
// given as the reason.
beforeEach(({ skip }) => skip(!!lacksWebKit(), lacksWebKit()))

const post = '/packageA/post-page/post-page?id=1'
const shortPost = '/packageE/publish/weibo'

/** Runs in the page: whoever is asked for a picture picks this one at once. */
function fillAlbum() {
  // A `function`, because `this` has to be the input that asks; the arrow function inside keeps
  // it.
  HTMLInputElement.prototype.showPicker = function () {
    const canvas = Object.assign(document.createElement('canvas'), { width: 600, height: 400 })
    canvas.toBlob(picture => {
      // An input takes only a `FileList`, which a script can get through a `DataTransfer`.
      const album = new DataTransfer()
      album.items.add(new File([picture ?? ''], 'a.png', { type: 'image/png' }))
      this.files = album.files
      // Setting `files` from a script fires no event, so the page would never learn of the
      // picture.
      this.dispatchEvent(new Event('change'))
    })
  }
}

test('a member reads, publishes, comments, pays and cuts a picture', async () => {
  const site = demoSite()
  const phone = await openWebKit(site, { uid: 1 })
  await phone.reads('户外徒步')

  await phone.run(goTo, shortPost)
  await phone.tap('分享这一刻的想法')
  await phone.type('山顶起雾了')
  await phone.tap('户外徒步')
  await phone.tap('发 布')
  await phone.reads('山顶起雾了')

  await phone.run(goTo, `${post}&comment=1`)
  await phone.tap('友善的评论是交流的起点')
  await phone.type('我也想去')
  await phone.tap('发送')
  await phone.reads('我也想去')

  await phone.tap('正文')
  await phone.tap('打赏')
  // Spreading the string yields six names, '1' to '6', so the password is tapped digit by digit.
  for (const name of ['现金', '5 元', '确定', '余额支付', '确认支付', ...'123456']) await phone.tap(name)
  // Another test reads 23 on this post before anyone has paid; this payment makes it 24.
  await phone.reads('已有 24 人打赏')

  await phone.run(goTo, '/user/login-reg/perfect-userinfo')
  await phone.run(fillAlbum)
  await phone.tap('更换头像')
  await phone.tap('上传')
  await expect.poll(() => site.calls('vyapi/user/updateAvatar')).toHaveLength(1)
})

// Each row has the start page, the taps that lead to a form, a text that shows the form and the
// question asked on leaving it.
test.each([
  [
    '/pages/mix-mall/index/index',
    ['棉麻隔热手套', '立即购买', '完成', '立即支付'],
    '应付金额',
    '确认放弃支付吗',
  ],
  ['/pages/index/index', ['发布', '动态', '分享这一刻的想法'], '发动态', '保存内容再退出'],
])('after a reload “back” asks each time before the page is left: %s', async (home, taps, sign, question) => {
  const phone = await openWebKit(demoSite(), { uid: 1 })
  await phone.start(home)
  for (const name of taps) await phone.tap(name)
  await phone.type('山顶起雾了')
  await phone.reads(sign)
  await phone.run(() => {
    // Emptied first, or the next `reads` could find the sign on the old page before the reload has
    // begun.
    document.body.textContent = ''
    location.reload()
  })
  await phone.reads(sign)
  // In each round the first “back” brings up the question and the second closes it, with the form
  // still there. Repeating this shows that the question isn't used up after one time.
  for (let times = 0; times < 3; times++) {
    // Members look at the page first.
    await wait(1000)
    await phone.back()
    await phone.reads(question)
    await wait(1000)
    await phone.back()
    await expect.poll(phone.text).not.toContain(question)
    expect(await phone.text()).toContain(sign)
  }
})

test('an app that has lost its code or its looks at the start has them once the network is back', async () => {
  const line = await openLine(/\.css$/)
  const phone = await openWebKit(demoSite(), line)
  await phone.reads('户外徒步')
  await line.comesBack()
  const layout = () =>
    phone.run(() => getComputedStyle(document.querySelector('.page') ?? document.body).position)
  // An element without styles is `static`, so `absolute` proves that the stylesheet has arrived.
  await expect.poll(layout).toBe('absolute')

  line.loses = /\.js$/
  await phone.run(() => location.reload())
  await line.comesBack()
  await phone.run(() => location.reload())
  await phone.reads('户外徒步')
})

test('pages and pictures that a lost network has kept away come when it is back', async () => {
  const line = await openLine(/allPages/)
  const phone = await openWebKit(demoSite(), line)
  // The app has fetched the page ahead, in vain.
  await line.comesBack()
  await phone.tap('我的')
  await phone.reads('待付款')

  // Matches every address, so from here on nothing gets through.
  line.loses = /./
  await phone.run(goTo, '/packageC/points/index')
  await phone.reads('点击重试')
  await line.comesBack()
  // The test fires the browser's event itself; the page has to load on this signal, without a tap
  // on the retry button.
  await phone.run(() => dispatchEvent(new Event('online')))
  await phone.reads('积分商城')

  line.loses = /\/public\//
  await phone.run(goTo, post)
  await phone.reads('已有 23 人打赏')
  await line.comesBack()
  await phone.run(() => dispatchEvent(new Event('online')))
  await expect.poll(() => phone.run(() => document.querySelectorAll('img[data-lost]').length)).toBe(0)
})

test('whoever comes back from another site finds the app as it is by now, and what they were writing', async () => {
  const phone = await openWebKit(demoSite(), { uid: 1 })
  await phone.run(goTo, shortPost)
  await phone.tap('分享这一刻的想法')
  await phone.type('山顶起雾了')
  // The mark lives as long as this document. If it is gone after the return, the page was built
  // anew and the text can't come from the old one. `void` keeps the window from being handed back
  // as the result.
  await phone.run(() => void Object.assign(window, { isOld: true }))
  await phone.go('about:blank')
  await phone.run(() => history.back())
  const found = () => phone.run(() => ['isOld' in window, document.querySelector('textarea')?.value])
  await expect.poll(found).toEqual([false, '山顶起雾了'])
})
