import { computed, ref, shallowRef, watch } from 'vue'
import { getUserDepartment } from '@/api/members'
import type { Named, UserSummary } from '@/api/records'
import { isOk, isSameId } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { usePagedList } from '@/ui/lists/usePagedList'

const top: Named = { id: 0, name: '全部' }

export type Level = ReturnType<typeof levelOf>

/**
 * The departments and members inside a department, or those that a word finds in all of them. `confined`: begins with
 * the content of the first department.
 */
function levelOf({ id, name }: Named, { keyword = '', confined = false } = {}) {
  /** A copy from the last time, so that the top departments show at once. */
  const copy = id || keyword ? undefined : keptUntilLogout<Named[]>(`departments-${confined ? 'own' : 'all'}`)
  const departments = shallowRef(copy?.get() ?? [])
  let inside = id
  const people = usePagedList<UserSummary>(
    {
      async load(page) {
        const row = keyword ? 10 : 15
        const ask = () => getUserDepartment({ id: inside, keyword: keyword || undefined, page, row })
        let reply = await ask()
        const first = isOk(reply) && reply.data.department?.[0]
        if (confined && !inside && first) {
          inside = first.id
          reply = await ask()
        }
        if (!isOk(reply)) return reply
        const { department = [], user = [] } = reply.data
        if (page === 1) {
          departments.value = department.filter(other => !isSameId(other.id, inside))
          copy?.set(departments.value)
        }
        return { items: user, end: user.length < row }
      },
    },
    ({ uid }) => uid,
  )
  return { id, name, departments, people }
}

/** The way into the departments of an organisation, and a search through all of them. */
export function useDepartments(confined: boolean) {
  const path = shallowRef([levelOf(top, { confined })])
  const word = ref('')
  const found = shallowRef<Level>()
  /** The department that was tapped and is still loading. */
  const coming = shallowRef<Level>()
  watch(word, word => {
    coming.value = undefined
    found.value = word ? levelOf(top, { keyword: word }) : undefined
  })

  return {
    path,
    word,
    coming,
    shown: computed(() => found.value ?? path.value[path.value.length - 1]),

    /** Opens a department as soon as it has loaded. */
    async enter(department: Named) {
      const level = (coming.value = levelOf(department))
      const came = await level.people.refresh()
      if (coming.value !== level) return
      coming.value = undefined
      if (!came) return toast(level.people.reason.value)
      path.value = [...path.value.slice(0, found.value ? 1 : undefined), level]
      word.value = ''
    },

    /** Goes back to a place in the path; 0 is the top. */
    goBack(place: number) {
      word.value = ''
      coming.value = undefined
      path.value = path.value.slice(0, place + 1)
    },
  }
}
