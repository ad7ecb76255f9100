import { test } from 'vitest'
import { openApp, says, tap } from '../../../../test/openApp'

test('lifting the finger after a long press leaves the question open, and the poster is saved', async () => {
  const { app } = await openApp('/packageB/promotion-center/reward-poster', { uid: 1 })
  const poster = await app.getByRole('button', { name: '保存海报' }).first().boundingBox()
  const finger = await app.context().newCDPSession(app)
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints })

  await touch('touchStart', { x: 195, y: (poster?.y ?? 0) + 200 })
  const question = app.getByText('是否保存图片')
  await question.waitFor()
  // The question lets no tap through for a moment.
  await app.waitForTimeout(400)
  await touch('touchEnd')
  await tap(app, '保存')
  await says(app, '已保存图片到本地相册')
})
