const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** "2025-03-08 19:05:00", as the back end writes moments. */
export const dateTime = (time: number) =>
  new Date(time).toLocaleString('sv-SE', { timeZone: 'Asia/Shanghai' })

/** How long ago something was, in words. */
export function timeText(time: number) {
  const past = Date.now() - time
  const written = dateTime(time)
  if (past < minute) return '刚刚'
  if (past < hour) return `${Math.floor(past / minute)}分钟前`
  if (past < day) return `${Math.floor(past / hour)}小时前`
  if (written.slice(0, 10) === dateTime(Date.now() - day).slice(0, 10)) return `昨天 ${written.slice(11, 16)}`
  return written.slice(0, 4) === dateTime(Date.now()).slice(0, 4)
    ? written.slice(5, 10)
    : written.slice(0, 10)
}

export const seconds = (time: number) => Math.floor(time / 1000)

/** "2025-03-01 08:30", so many minutes ago. */
export const timeAgo = (minutes: number) => dateTime(Date.now() - minutes * minute).slice(0, 16)

const today = () => Math.floor((Date.now() + 8 * hour) / day)

/** That full hour in China, so many days from now. */
export const onDay = (days: number, at: number) => (today() + days) * day + (at - 8) * hour

/** Days until the first Saturday that is at least so many days away. */
export const untilSaturday = (days: number) => days + ((((2 - today() - days) % 7) + 7) % 7)

/** Does something two minutes later that members wait for: a parcel, a refund, another buyer for their group. */
export const soon = (task: () => void) => void setTimeout(task, 2 * minute).unref()
