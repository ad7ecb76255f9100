import { onBeforeUnmount, type Ref } from 'vue'
import { type Id, isSameId } from '@/api/reply'

/** A paged list, or whatever else may lose items. */
export interface ShownList<Item> {
  items: Readonly<Ref<Item[]>>
  remove: (ids: Id[]) => void
}

/** Records of one kind on all open pages, covered ones included: what becomes known of one changes it everywhere. */
export function shownRecords<Item extends { id: Id }>() {
  /** Two parts of a page may show the same list, which is in here for each of them. */
  const shown: (ShownList<Item> | (() => (Item | undefined)[]))[] = []
  const all = () =>
    shown
      .flatMap<Item | undefined>(one => ('items' in one ? one.items.value : one()))
      .filter(item => item !== undefined)
  return {
    /** For a page or a list: shows its list, or names its records, until it closes. */
    show(one: ShownList<Item> | (() => (Item | undefined)[])) {
      shown.push(one)
      onBeforeUnmount(() => void shown.splice(shown.indexOf(one), 1))
    },
    all,
    recordsOf: (id: Id) => all().filter(item => isSameId(item.id, id)),
    /** It was deleted: no list has it any more. */
    drop(id: Id) {
      for (const one of shown) if ('items' in one) one.remove([id])
    },
  }
}
