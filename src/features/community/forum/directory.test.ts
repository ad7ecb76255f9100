/*
 * Mounts the list of forum classes in a browser and checks what it shows for answers planted at
 * the site. Each test sets up the kept copy and the site's answer before mounting, since loading
 * starts from both. The expectations then wait for the page to settle.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../../test/mount'
import { leaveCopy, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import ForumClasses from './ForumClasses.vue'

const path = 'vyapi/com/forumListOne'
const forum = (id: number, is_follow?: unknown) => ({ id, name: `版块${id}`, logo: '', is_follow })
const answer = (...classes: object[]) => ({ code: 200, msg: 'ok', data: { list: classes } })

/**
 * Counting starts at 0, so this is the second button of the forum's row.
 */
const buttonOf = (name: string) =>
  page.getByRole('article').filter({ hasText: name }).getByRole('button').nth(1)

test('the menu forgets a class that is gone; whoever has joined is told however the flag is written', async () => {
  // Place 7 no longer exists: the empty class is dropped, which leaves one.
  leaveCopy('officialClass', 7)
  const child_list = [forum(1, '1'), forum(2, false), forum(3)]
  await tellSite('fault', {
    path,
    body: answer({ name: '空的', child_list: [] }, { name: '生活', child_list }),
  })
  mount(ForumClasses, { kind: 'official', shown: true })
  await expect.element(page.getByRole('tab', { name: '生活' })).toHaveAttribute('aria-selected', 'true')
  await expect.element(buttonOf('版块1')).toHaveTextContent('已加入')
  await expect.element(buttonOf('版块2')).toHaveTextContent(/^加入/)
  // This looks once without waiting, so it has to follow the expectations that wait for the rows.
  expect(buttonOf('版块3').query()).toBeNull()
})

test('forums of an earlier visit stay when they cannot be renewed; without any, the member may try again', async () => {
  await tellSite('fault', { path, refuse: '社区维护中' })
  leaveCopy('officialForums', [{ name: '生活', child_list: [forum(1)] }])
  mount(ForumClasses, { kind: 'official', shown: true })
  await told('社区维护中')
  await expect.element(page.getByText('版块1')).toBeVisible()

  // No copy was left for this kind, so the refusal takes the place of the list.
  mount(ForumClasses, { kind: 'user', shown: true })
  await expect.element(page.getByText('社区维护中')).toBeVisible()
  await tellSite('fault', { path })
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect.element(page.getByText('家乡话研究所')).toBeVisible()
})
