import { isAlike } from '@/api/alike'

/** Exactly the same: a blank more is a change, too. */
export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** The fields of a form that differ from the record with which it began. */
export const changedFields = <Form extends object>(first: Partial<Form>, own: Partial<Form>) =>
  (Object.keys({ ...first, ...own }) as (keyof Form)[]).filter(field => !isSame(own[field], first[field]))

/**
 * Puts what a member has changed over a record as it is now. `first` is the record that their form began with, `own` what
 * they have made of it: what is the same in both follows the record. Gives the form, what counts as its beginning from
 * now on, and the fields that were changed on both sides, each in its own way: there the form has the member's.
 */
export function mergeChanges<Form extends object>(record: Form, first: Partial<Form>, own: Partial<Form>) {
  const theirs = changedFields(first, own).filter(field => !isSame(own[field], record[field]))
  const clashes = theirs.filter(
    field => field in first && ![first[field], own[field]].some(known => isAlike(known, record[field])),
  )
  return {
    form: { ...record, ...partOf(own, theirs) },
    beginning: { ...record, ...partOf(first, clashes) },
    clashes,
  }
}

function partOf<Form extends object>(form: Partial<Form>, fields: (keyof Form)[]) {
  const part: Partial<Form> = {}
  for (const field of fields) part[field] = form[field]
  return part
}
