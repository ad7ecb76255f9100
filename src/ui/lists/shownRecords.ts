import { isRef, onBeforeUnmount, type Ref, toValue } from 'vue'
import type { Id } from '@/api/reply'

/** A list that may lose items, or whatever names the records of a page. */
type Shown<Item> = Ref<Item[]> | (() => (Item | undefined)[])

/** One answer has an id as a number, another one as its text. */
export const isSameId = (one?: Id, other?: Id) => one !== undefined && String(one) === String(other)

/** Records of one kind on all open pages, covered ones included: what becomes known of one changes it everywhere. */
export function shownRecords<Item extends { id: Id }>() {
  const shown = new Set<Shown<Item>>()
  const all = () => [...shown].flatMap(items => toValue(items)).filter(item => item !== undefined)
  return {
    /** For a page or a list: names its records until it closes. */
    show(items: Shown<Item>) {
      shown.add(items)
      onBeforeUnmount(() => shown.delete(items))
    },
    all,
    recordsOf: (id: Id) => all().filter(item => isSameId(item.id, id)),
    /** It was deleted: no list has it any more. */
    drop(id: Id) {
      for (const items of shown)
        if (isRef(items) && items.value.some(item => isSameId(item.id, id)))
          items.value = items.value.filter(item => !isSameId(item.id, id))
    },
  }
}
