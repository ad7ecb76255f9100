import { computed, ref } from 'vue'
import type { Id } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { type ListSource, usePagedList } from './usePagedList'
import { singly } from '@/ui/singly'

interface Source<Item> extends Pick<ListSource<Item>, 'load'> {
  key: (item: Item) => Id
  /** Has the back end remove some items, and tells which of them are gone. */
  remove: (ids: Id[]) => Promise<Id[]>
  /** What the member is told. */
  words: { removed?: string; refused: string }
}

/** Collected things, of which the member may pick some to give them up. */
export function useCollection<Item>({ load, key, remove, words }: Source<Item>) {
  const list = usePagedList<Item>({ load }, key)
  const { items } = list

  const isEditing = ref(false)
  const marked = ref<Id[]>([])
  /** The picked items that are still there: a refresh may have taken some away. */
  const picked = computed(() => items.value.map(key).filter(id => marked.value.includes(id)))
  const isAllPicked = computed(() => items.value.length > 0 && picked.value.length === items.value.length)

  function edit(on: boolean) {
    isEditing.value = on
    marked.value = []
  }

  return {
    list,
    isEditing,
    edit,
    picked,
    isAllPicked,
    pick(id: Id) {
      const isPicked = marked.value.includes(id)
      marked.value = isPicked ? marked.value.filter(other => other !== id) : [...marked.value, id]
    },
    pickAll() {
      marked.value = isAllPicked.value ? [] : items.value.map(key)
    },
    /** Takes items out of sight at once; those that the back end keeps come back. */
    remove: singly(async (ids: Id[]) => {
      if (!ids.length) return
      const bringBack = list.hide(ids)
      const gone = await remove(ids)
      // The others may be gone all the same: then the list has them no longer.
      if (gone.length < ids.length) await list.renew()
      bringBack()
      list.remove(gone)
      const isDone = !items.value.some(item => ids.includes(key(item)))
      // Whoever has picked more meanwhile goes on.
      if (isDone && !picked.value.length) edit(false)
      const text = isDone ? words.removed : words.refused
      if (text) toast(text)
    }, String),
  }
}

export type Collection<Item> = ReturnType<typeof useCollection<Item>>
