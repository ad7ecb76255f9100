/*
 * Lets a member pick people and departments for a comment or a writing, and hands them over on
 * confirmation. The address decides the target: a comment draft if it names one, otherwise the
 * open writing, whose readers are meant for type 1. Picks start from the address if it has them,
 * else from the target, and changes go back into the address. The target stays untouched until
 * `confirm`, which writes both lists and then leaves the page.
 */
import { computed, type Ref, ref, watch } from 'vue'
import type { Mention } from '@/api/records'
import type { Id } from '@/api/reply'
import { back, keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { type ChosenDepartment, type CommentDraft, emptyComment } from '@/features/community/comment-box'
import { useWritingUntilSent } from '@/store/keptWriting'
import { memberName } from '@/ui/members/displayNames'
import { singly } from '@/ui/singly'
import { usePicked } from '@/ui/lists/usePicked'
import { nameReaders } from '../readers'
import { useOpenWriting } from '../useWriting'

/** The records in a JSON text. Those without an id are left out: they can't be sent. */
function listIn<Item extends { uid?: Id; id?: Id }>(text: string): Item[] {
  // The text comes from the address, so it may be cut off or edited. Anything that isn't a JSON
  // list counts as no picks instead of breaking the page.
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
  // Compares with undefined because `[]` in the address is an answer too: when all picks were
  // removed, a reload must not bring back the given ones.
  const picks = usePicked(key, ref(text === undefined ? given : listIn<Item>(text)) as Ref<Item[]>)
  watch(picks.picked, picked => keepInQuery(page, field, JSON.stringify(picked)))
  return picks
}

/** Members and departments that a writing or comment mentions, or that may read the writing. */
export function useChosenPeople() {
  const { type, comment: name } = usePage().query
  const { writing: comment, open } = useWritingUntilSent<CommentDraft>()
  // Has to come before `text()` is first called below, as the draft's present mentions are read
  // from it.
  if (name) open(name, emptyComment(name))
  const writing = name ? undefined : useOpenWriting().writing
  const readers = type === '1' ? writing?.readers : undefined
  // A function, so that `confirm` writes to the draft that is open by then and not to the one from
  // setup.
  const text = () => comment.value ?? writing
  const given = readers ?? { members: text()?.at_user, departments: text()?.at_department }
  const members = useKeptPicks<Mention>('user', ({ uid }) => uid, given.members)
  const departments = useKeptPicks<ChosenDepartment>('department', ({ id }) => id, given.departments)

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

    confirm: singly(async () => {
      const at_user = members.picked.value
      const at_department = departments.picked.value
      if (writing && readers) await nameReaders(writing, at_user, at_department)
      else Object.assign(text() ?? {}, { at_user, at_department })
      await back()
    }),
  }
}
