import { computed, type Ref, ref, watch } from 'vue'
import type { Mention } from '@/api/records'
import type { Id } from '@/api/reply'
import { back, keepInQuery, prePage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import type { ChosenDepartment, MentionHost } from '@/features/community/comment-box'
import { memberName } from '@/ui/members/displayNames'
import { singly } from '@/ui/singly'
import { usePicked } from '@/ui/lists/usePicked'
import { nameReaders } from '../readers'
import { useOpenWriting } from '../useWriting'

/** The records in a JSON text. Those without an id are left out: they can't be sent. */
function listIn<Item extends { uid?: Id; id?: Id }>(text: string): Item[] {
  try {
    const list: unknown = JSON.parse(text)
    return Array.isArray(list) ? (list as Item[]).filter(item => item?.uid ?? item?.id) : []
  } catch {
    return []
  }
}

/** Picked records, kept in the page's address, so that they outlive a reload or a login. */
export function useKeptPicks<Item extends { uid?: Id; id?: Id }>(
  field: string,
  key: (item: Item) => Id | undefined,
  given: Item[] = [],
) {
  const page = usePage()
  const text = page.query[field]
  const picks = usePicked(key, ref(text === undefined ? given : listIn<Item>(text)) as Ref<Item[]>)
  watch(picks.picked, picked => keepInQuery(page, field, JSON.stringify(picked)))
  return picks
}

/**
 * Members and departments that a text mentions, or that may read it. They belong to the writing that opened the
 * picker, or else to the page below, which has named them in the address.
 */
export function useChosenPeople() {
  const { query } = usePage()
  const forReaders = query.type === '1'
  const writing = query.writing ? useOpenWriting().writing : undefined
  const given = {
    user: forReaders ? writing?.readers.members : writing?.at_user,
    department: forReaders ? writing?.readers.departments : writing?.at_department,
  }
  const members = useKeptPicks<Mention>('user', ({ uid }) => uid, given.user)
  const departments = useKeptPicks<ChosenDepartment>('department', ({ id }) => id, given.department)

  return {
    members,
    departments,
    picked: computed(() => [
      ...departments.picked.value.map(department => ({
        name: department.name || department.dep_name || department.nickname,
        remove: () => departments.toggle(department),
      })),
      ...members.picked.value.map(member => ({
        name: memberName(member),
        remove: () => members.toggle(member),
      })),
    ]),

    /** Hands over what was picked. After a reload the page below may no longer be there to take it. */
    confirm: singly(async () => {
      const at_user = members.picked.value
      const at_department = departments.picked.value
      if (!writing) prePage<MentionHost>()?.setMentions?.({ at_user, at_department })
      else if (forReaders) await nameReaders(writing, at_user, at_department)
      else Object.assign(writing, { at_user, at_department })
      await back()
    }),
  }
}
