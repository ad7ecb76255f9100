import { hasBecome, isAlike } from '@/api/alike'

/** Exactly the same: a blank more is a change, too. */
export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** The fields of a form that differ from the record with which it began. */
export const changedFields = <Form extends object>(first: Partial<Form>, own: Partial<Form>) =>
  (Object.keys({ ...first, ...own }) as (keyof Form)[]).filter(field => !isSame(own[field], first[field]))

/** What the phone knows of the record that a form changes. Whoever sends the form keeps it up to date. */
export interface Known<Form extends object> {
  /** The record as it was seen last. Without one, the member's counts whatever is there. */
  first?: Partial<Form>
  /** The changes that have gone out since, as far as no answer says what has become of them: the record may have them. */
  sent?: Partial<Form>
}

/**
 * Puts what a member has changed over a record as it is now; `own` is what they have made of the form. What they have
 * neither changed nor sent follows the record. Gives the form, what counts as its beginning from now on, what may still be
 * on its way, and the fields that were changed on both sides, each in its own way: there the form has the member's.
 */
export function mergeChanges<Form extends object>(
  record: Form,
  { first = {}, sent = {} }: Known<Form>,
  own: Partial<Form>,
) {
  const sinceSent = changedFields(sent, own).filter(field => field in sent)
  const touched = [...new Set([...changedFields(first, own), ...sinceSent])]
  const theirs = touched.filter(field => !isSame(own[field], record[field]))
  const isKnown = (field: keyof Form) =>
    [first[field], own[field]].some(known => isAlike(known, record[field])) ||
    (field in sent && hasBecome(sent[field], record[field]))
  const clashes = Object.keys(first).length ? theirs.filter(field => !isKnown(field)) : []
  const unsettled = [...new Set([...theirs, ...sinceSent])].filter(field => field in sent)
  return {
    form: { ...record, ...partOf(own, theirs) },
    beginning: { ...record, ...partOf(first, clashes) },
    sent: unsettled.length ? partOf(sent, unsettled) : undefined,
    clashes,
  }
}

/** Whether a record shows what was sent to change it just now: in that moment nobody else has changed it. */
export function hasTaken<Form extends object>(
  sent: Partial<Form>,
  before: Partial<Form>,
  now: Partial<Form>,
) {
  const changes = changedFields(before, sent).filter(
    field => field in sent && !isAlike(sent[field], before[field]),
  )
  return changes.length > 0 && changes.every(field => !isAlike(now[field], before[field]))
}

function partOf<Form extends object>(form: Partial<Form>, fields: (keyof Form)[]) {
  const part: Partial<Form> = {}
  for (const field of fields) part[field] = form[field]
  return part
}

/** Some fields of a form, as they are at this moment. What is empty has its field, too. */
export function snapshot<Form extends object>(form: Partial<Form>, fields: (keyof Form)[]) {
  const part = partOf(form, fields)
  const copy: Partial<Form> = JSON.parse(JSON.stringify(part))
  return { ...part, ...copy }
}
