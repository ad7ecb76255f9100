/**
 * When the back end was asked for a record: the request layer writes it into all that comes. It goes along where a
 * record is spread, but the phone's storage can't keep it: without it, a record is a copy of an earlier visit.
 */
export const askedAt = Symbol('asked at')
export const timeOf = (record: object) => Number(Reflect.get(record, askedAt) ?? 0)

let last = 0
/** The time for such marks. Each is later than the one before, even when the phone's clock is put back. */
export const nextTime = () => (last = Math.max(last + 1, Date.now()))

/** Whether what was asked for then may have changed since: on another phone, or by somebody else. */
export const isStale = (time: number) => Math.abs(Date.now() - time) > 60_000
/** Whether a record is a copy, or was asked for over a minute ago: show it, but look before anybody acts on it. */
export const isOld = (record: object) => isStale(timeOf(record))

/** Marks a record that was asked for by its id: it tells all there is, and lists may tell less. */
export const tellsAll = Symbol('tells all')
