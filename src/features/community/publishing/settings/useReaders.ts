import { computed } from 'vue'
import type { Flag } from '@/api/reply'
import { useStore } from '@/store/root'
import { areNamed, offeredGroups, type ReaderGroup, readersIn } from '../readers'
import { useOpenWriting } from '../useWriting'

/** Who may read what is written: a group, or departments and members, picked one by one. */
export function useReaders(atFriendAll: () => Flag | undefined) {
  const store = useStore()
  const { writing, openPage } = useOpenWriting()

  const readers = computed<ReaderGroup | 'named'>({
    get: () => (areNamed(writing.readers) ? 'named' : writing.readers.group),
    set(chosen) {
      if (chosen !== 'named') writing.readers = readersIn(chosen)
      // The earlier choice stays until somebody is picked: otherwise everybody could read the post.
      else
        void openPage('/packageE/publish/area-select', {
          type: '1',
          atFriendAll: String(atFriendAll() ?? 1),
        })
    },
  })

  const readerGroups = computed(() => {
    const inOrganization = Number(store.userInfo.is_show_dep) === 1
    const order: ReaderGroup[] = ['everybody', 'followers', 'author']
    if (!inOrganization || readers.value === 'forum') order.push('forum')
    return [
      ...offeredGroups(writing, order),
      ...(inOrganization || areNamed(writing.readers)
        ? [{ name: '指定部门和成员可见', value: 'named' as const }]
        : []),
    ]
  })

  return { readers, readerGroups }
}
