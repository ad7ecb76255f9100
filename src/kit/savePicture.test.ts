/*
 * Runs `savePicture` as on an iPhone, first without an album in the shell, then with one that
 * notes the addresses it gets.
 */
import { expect, test, vi } from 'vitest'
import { told } from '../../test/toasts'
import { savePicture } from './savePicture'
import { shell } from './shell'

vi.mock('./device', async original => ({ ...(await original<object>()), isIos: true }))

test('nobody looks in an iPhone’s album for a picture that its browser can’t put there', async () => {
  expect(await savePicture(import.meta.url, '海报.jpg')).toBe(false)
  await told('请长按图片保存')
})

test('the album gets a picture of another site as a file on the phone, and no error page', async () => {
  const saved: string[] = []
  // It stays set after this test, so the test without an album has to come first.
  shell.savePicture = async address => void saved.push(address)
  expect(await savePicture(import.meta.url, '海报.jpg')).toBe(true)
  expect(await savePicture(`${location.origin}/site/none/nothing`, '海报.jpg')).toBe(false)
  expect(saved).toEqual([expect.stringMatching(/^blob:/)])
})
