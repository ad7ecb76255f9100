import type { UserInfo } from '@/api/records'
import { isOn } from '@/api/reply'

type Placed = Pick<UserInfo, 'nickname' | 'is_show_dep' | 'dep_first_name' | 'user_position' | 'rztx'>

/** Where the member belongs in the organisation that runs the site, else what they are certified as. */
export function positionLine(member: Placed, showsPositions: boolean) {
  if (!member.nickname) return ''
  if (!isOn(member.is_show_dep)) return member.rztx ?? ''
  const position = showsPositions && member.user_position
  return [member.dep_first_name, position].filter(Boolean).join('·')
}
