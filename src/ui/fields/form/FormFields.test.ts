import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { h } from 'vue'
import { mount } from '../../../../test/mount'
import FormFields from './FormFields.vue'
import { useForm } from './useForm'

test('a form gives what was typed, picked and ticked, once nothing is missing', async () => {
  const item = (field: string, form_type: string, setting = '') => ({
    field,
    name: field,
    form_type,
    required: `${field}?`,
    setting,
  })
  let read: ReturnType<typeof useForm>['read'] = () => undefined
  mount({
    setup() {
      const form = useForm('form', [
        { ...item('name', 'text'), clean: text => text.replace(/\d/, '') },
        item('job', 'select', '教师\r\n医生\r\n'),
        item('skills', 'checkbox', '写作\r\n摄影'),
        { ...item('town', 'select', '长沙\r\n株洲\r\n'), required: undefined },
        item('later', 'not-known-yet'),
      ])
      read = form.read
      return () => h(FormFields, { form })
    },
  })
  await page.getByLabelText('name').fill('林小鹿1')
  await page.getByText('摄影').click()
  expect(read()).toBeUndefined()

  await page.getByRole('button', { name: /^job/ }).click()
  await page.getByText('医生').click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByLabelText('later').fill('好')
  const told = { name: '林小鹿', job: '医生', skills: '摄影', later: '好' }
  await page.getByRole('button', { name: /^town/ }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect.poll(read).toEqual({ ...told, town: '长沙' })
  // Only what may be left out can be taken away again.
  await page.getByRole('button', { name: /^清空/ }).click()
  await expect.poll(read).toEqual({ ...told, town: '' })
})

test('an answer that nobody has touched is the one that the site offers now', () => {
  const open = (name: string, phone: string) => {
    let answers = {}
    const item = { form_type: 'text' }
    mount({
      setup() {
        const form = useForm('enrolment', [
          { ...item, field: 'name', name, start: name },
          { ...item, field: 'phone', name: phone, start: phone },
        ])
        answers = form.answers
        return () => h(FormFields, { form })
      },
    })
    return answers
  }
  Object.assign(open('小鹿', '138'), { name: '林小鹿' })
  expect(open('鹿', '139')).toEqual({ name: '林小鹿', phone: '139' })
})
