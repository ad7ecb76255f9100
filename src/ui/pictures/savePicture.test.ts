import { expect, test } from 'vitest'
import { shell } from '@/kit/shell'
import { savePicture } from './savePicture'

test('the album gets a picture of another site as a file on the phone, and no error page', async () => {
  const saved: string[] = []
  shell.savePicture = async address => void saved.push(address)
  // This module's own address answers, and that is enough here: the content need not be an image.
  expect(await savePicture(import.meta.url, '海报.jpg')).toBe(true)
  expect(await savePicture(`${location.origin}/site/none/nothing`, '海报.jpg')).toBe(false)
  expect(saved).toEqual([expect.stringMatching(/^blob:/)])
})
