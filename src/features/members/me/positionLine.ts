import type { UserInfo } from '@/api/records'
import { isOn } from '@/api/reply'

type Placed = Pick<UserInfo, 'nickname' | 'is_show_dep' | 'dep_first_name' | 'user_position' | 'rztx'>

/** The member's place in the organisation that runs the site; without one, the title of their certification. */
export function positionLine(member: Placed, showsPositions: boolean) {
  if (!member.nickname) return ''
  if (!isOn(member.is_show_dep)) return member.rztx ?? ''
  const position = showsPositions && member.user_position
  return [member.dep_first_name, position].filter(Boolean).join('·')
}
