import { computed } from 'vue'
import type { Flag } from '@/api/reply'
import { useStore } from '@/store/root'
import { useOpenWriting } from '../useWriting'

/** Departments and members, picked one by one. */
const byName = -1

/** Who may read what is written. */
export function useReaders(atFriendAll: () => Flag | undefined) {
  const store = useStore()
  const { writing, openPage } = useOpenWriting()
  const isByName = () => writing.see_user.length + writing.see_department.length > 0

  const readers = computed({
    get: () => (isByName() ? byName : writing.look_jurisdiction),
    set(chosen) {
      // Until somebody is picked the earlier choice holds: else the post would be open to everybody.
      if (chosen === byName)
        return void openPage('/packageE/publish/area-select', {
          type: '1',
          atFriendAll: String(atFriendAll() ?? 1),
        })
      Object.assign(writing, { see_user: [], see_department: [], look_jurisdiction: chosen })
    },
  })

  const readerGroups = computed(() => {
    const inOrganization = Number(store.userInfo.is_show_dep) === 1
    const ofForum = (writing.forum.fid && !inOrganization) || readers.value === 3
    return [
      { name: '所有人', value: 0 },
      { name: '我的粉丝', value: 1 },
      { name: '仅自己', value: 2 },
      ...(ofForum ? [{ name: '版块成员', value: 3 }] : []),
      ...(inOrganization || isByName() ? [{ name: '指定部门和成员可见', value: byName }] : []),
    ]
  })

  return { readers, readerGroups }
}
