/*
 * Makes the shipping addresses that members start with from a few fixed rows. `address` turns a
 * row into a record, numbered from its position, with the first as the default. `home` is that
 * first record, and seedAddresses repeats the rows until a member has enough.
 */
import type { ShippingAddress } from '@/api/shopRecords'
import { knownMembers } from './known'
import type { Member } from './members'

type Row = [name: string, phone: string, province: string, city: string, district: string, detail: string]

const first: Row = ['林小鹿', '13800000001', '浙江省', '杭州市', '西湖区', '湖东路18号 澜汀公寓3幢502室']
const rows: Row[] = [
  first,
  ['林小鹿', '13800000001', '浙江省', '杭州市', '滨江区', '江南大道88号 创意园B座前台'],
  [
    '林妈妈',
    '13900001234',
    '安徽省',
    '黄山市',
    '徽州区',
    '潜口镇老街27号，门口有一棵桂花树的那一家，快递请放在隔壁小卖部',
  ],
]

const address = (
  [real_name, phone, province, city, district, detail]: Row,
  index: number,
): ShippingAddress => ({
  id: index + 1,
  real_name,
  phone,
  province,
  city,
  district,
  detail,
  is_default: index ? 0 : 1,
})

export const home = address(first, 0)

/** The addresses of a member. The ordinary one has three, the administrator 23 and newcomers none. */
export function seedAddresses({ uid, level, nickname, staff }: Member): ShippingAddress[] {
  if (level < 2 || uid === knownMembers.withoutAddress) return []
  const own = { real_name: staff?.name ?? nickname, phone: `138${String(uid).padStart(8, '0')}` }
  // Members not named here get one address. For 23 the rows are taken in turn: index 22 uses
  // rows[22 % 3], the second.
  const count = { [knownMembers.member]: 3, [knownMembers.admin]: 23 }[uid] ?? 1
  return Array.from({ length: count }, (_, index) => rows[index % rows.length]).flatMap((row, index) =>
    row ? { ...address(row, index), ...(uid !== knownMembers.member && own) } : [],
  )
}
