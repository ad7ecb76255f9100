import { expect, test } from 'vitest'
import { mount } from '../../../../test/mount'
import { logIn } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import { useAddressEntry } from './useAddressEntry'

test('an address that was deleted on another phone is added as a new one, and its member reads so', async () => {
  await logIn(31)
  let entry: ReturnType<typeof useAddressEntry> | undefined
  mount({
    setup() {
      entry = useAddressEntry('mall', { type: 'edit', id: '999' })
      return () => undefined
    },
  })
  await expect.poll(() => entry?.form.value).toBeTruthy()
  Object.assign(entry?.form.value ?? {}, {
    receiver: { real_name: '小明', phone: '13811112222' },
    place: { province: '浙江省', city: '杭州市', district: '西湖区', detail: '一号楼' },
  })
  await entry?.save()
  await told('地址添加成功')
})
