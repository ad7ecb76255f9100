/*
 * Checks that content which renews itself asks again on a return, even while an earlier request is
 * still open.
 */
import { beforeAll, expect, test } from 'vitest'
import type { Reply } from '@/api/reply'
import { tell, topPage } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { mount } from '../../../test/mount'
import { logIn } from '../../../test/site'
import LoadedContent from './LoadedContent.vue'

beforeAll(() => logIn(1))

test('who comes back while an answer is on its way sees what has changed since', async () => {
  const answers: ((reply: Reply<string>) => void)[] = []
  // The promises are never settled, so the first request is still on its way when the second visit
  // has to ask anew.
  const load = () => new Promise<Reply<string>>(answer => answers.push(answer))
  mount(LoadedContent, { load, renews: true })
  useStore().hasLogin = true
  const visit = () => topPage.value && tell(topPage.value, 'show')
  visit()
  await expect.poll(() => answers.length).toBe(1)
  visit()
  await expect.poll(() => answers.length).toBe(2)
})
