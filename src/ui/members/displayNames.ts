import type { UserSummary } from '@/api/records'
import { isOn } from '@/api/reply'
import { showsOrganization, showsPost, useInit } from '@/store/init'

type Member = Pick<UserSummary, 'nickname' | 'real_name' | 'is_show_dep' | 'user_position' | 'rztx'>

/** How the site shows names. Until it has answered, this comes from an earlier run, or real names wait hidden. */
function organization() {
  const { config, isKnown } = useInit()
  const settings = config.organization_set_data
  const mode = settings?.organization_show_nickname ?? showsOrganization.get() ?? (isKnown ? 0 : 2)
  return {
    names: (['real', 'both', 'nickname'] as const)[Number(mode)],
    showsPositions: isOn(settings?.organization_show_post ?? showsPost.get()),
  }
}

/** A site that is run inside an organisation shows real names: alone, behind the nickname or not at all. */
function organizationName({ nickname, real_name }: Pick<Member, 'nickname' | 'real_name'>) {
  const { names } = organization()
  if (!real_name || names === 'nickname') return nickname
  return names === 'both' ? `${nickname}(${real_name})` : real_name
}

/** The name under which a post, a comment or an event shows its author. Whoever has left the site has none. */
export function userName({ user }: { user?: Partial<Member> }) {
  const { nickname = '', is_show_dep, real_name } = user ?? {}
  return (isOn(is_show_dep) ? organizationName({ nickname, real_name }) : nickname) || '该用户已被删除'
}

/** The name of somebody mentioned or picked: those records hold real names only where they may be shown. */
export function memberName({ nickname, real_name, is_show_dep }: Partial<Member>) {
  const names = { nickname: nickname ?? '', real_name }
  return isOn(is_show_dep ?? Boolean(real_name)) ? organizationName(names) : names.nickname
}

/** What stands beside or under a name: the position in the organisation, else the certification. */
export function userPosition({ is_show_dep, user_position, rztx }: Member): string {
  const hasPosition = organization().showsPositions && isOn(is_show_dep)
  return (hasPosition && user_position) || (rztx ?? '')
}

/** Whether the site shows where its members are. Until it has answered, that waits hidden, too. */
export function showsPlaces() {
  const { config, isKnown } = useInit()
  return isKnown && Number(config.ip_show) !== 2
}
