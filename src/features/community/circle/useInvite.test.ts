import { beforeAll, expect, test } from 'vitest'
import { defineComponent, h } from 'vue'
import { back, topPage } from '@/kit/navigation'
import { mount } from '../../../../test/mount'
import { logIn } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import { useInvite } from './useInvite'

beforeAll(() => logIn(1))

const home = 'packageA/forum-detail/normal'

test.for([
  ['free', '加入成功', 1, home],
  ['reviewed', '申请已提交，请等待审核', 2, 'test/page'],
  ['member', '您已经是圈子成员', 1, home],
  ['full', '圈子人数已满', 0, 'pages/index/index'],
] as const)('the invitation "%s" says "%s"', async ([code, words, membership, route]) => {
  let invite: ReturnType<typeof useInvite> | undefined
  mount(
    defineComponent(() => {
      invite = useInvite(code)
      return () => h('p')
    }),
  )
  await expect.poll(() => invite?.state.value).toBe('ready')
  await Promise.all([invite?.joinCircle(), invite?.joinCircle()])
  await told(words)
  expect(invite?.circle.value?.is_member).toBe(membership)
  expect(topPage.value?.route).toBe(route)
  if (route === home) await back()
})
