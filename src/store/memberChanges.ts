const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** The fields of a form that differ from the record with which it began. */
export const changedFields = <Form extends object>(first: Partial<Form>, own: Form) =>
  (Object.keys({ ...first, ...own }) as (keyof Form)[]).filter(field => !isSame(own[field], first[field]))

/**
 * Puts what a member has changed over a record as it is now. `first` is the record that their form began with, `own` what
 * they have made of it: what is the same in both follows the record. Gives the form, what counts as its beginning from
 * now on, and the fields that were changed on both sides: there the form has the member's.
 */
export function mergeChanges<Form extends object>(record: Form, first: Partial<Form>, own: Partial<Form>) {
  const form: Form = { ...record, ...own }
  const beginning: Partial<Form> = { ...record }
  const clashes: (keyof Form)[] = []
  for (const field in form) {
    if (isSame(own[field], record[field])) continue
    const isTheirs = !isSame(own[field], first[field])
    Object.assign(form, { [field]: (isTheirs ? own : record)[field] })
    if (isTheirs && field in first && !isSame(first[field], record[field])) {
      clashes.push(field)
      beginning[field] = first[field]
    }
  }
  return { form, beginning, clashes }
}
