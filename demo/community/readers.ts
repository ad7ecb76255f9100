import type { Viewer } from '../members/people'
import type { Post } from '../seed'
import { departments } from '../seed/departments'

/** Whether the author has let this reader in: by name, with a department or, where nobody is named, in a group. */
export function isLetIn({ site, member }: Viewer, { by, forums, more = {} }: Post) {
  const uid = member?.uid ?? 0
  const { look_jurisdiction: group, see_user: people = [], see_department: teams = [] } = more
  if (people.length || teams.length)
    return (
      people.some(person => person.uid === uid) ||
      departments.some(({ id, members }) => members.includes(uid) && teams.some(team => team.id === id))
    )
  if (Number(group) === 1) return site.follows.has(uid, by)
  if (Number(group) === 3) return forums.some(id => site.forum(id)?.members.has(uid))
  // 2 is for the author alone.
  return Number(group) !== 2
}
