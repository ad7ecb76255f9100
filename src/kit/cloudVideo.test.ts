/*
 * Checks that an upload asks for a signature and rejects when that is refused.
 */
import { expect, test, vi } from 'vitest'
import { localAddress } from './files'

test('a site for members sends its videos to the cloud, each with a signature of its own', async () => {
  // Must come before the import: `cloudVideo` reads this once, as it loads, to choose between demo
  // and cloud.
  vi.stubEnv('VITE_BASE_URL', 'https://community.example.com/')
  const { uploadVideo } = await import('./cloudVideo')
  const getSignature = vi.fn(() => Promise.reject(new Error('不允许上传')))
  const file = localAddress(new File(['film'], 'film.mp4', { type: 'video/mp4' }))
  const { signal } = new AbortController()
  await expect(uploadVideo(file, { getSignature, onProgress: () => {}, signal })).rejects.toThrow()
  expect(getSignature).toHaveBeenCalled()
})
