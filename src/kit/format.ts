const steps = [
  [1e8, 'b'],
  [1e4, 'w'],
  [1e3, 'k'],
] as const

/** A number as the back end sends it: at times as a text. */
type Count = { valueOf(): number | string } | undefined

/** Large counts may come in words, or with commas: "1.2W" is 12000. */
export function readCount(count: Count): number {
  const [, number, unit] = /^([\d.]+)([wkb]?)$/i.exec(String(count ?? '').replaceAll(',', '')) ?? []
  const size = steps.find(([, sign]) => sign === unit?.toLowerCase())?.[0] ?? 1
  return Math.round(Number(number ?? 0) * size)
}

/** A count after `by` more. A missing one stays missing, and "1.2W" stays as it is: one more makes no difference. */
export const addToCount = <Kind extends Count>(count: Kind, by: number) =>
  Number.isNaN(Number(count ?? undefined)) ? count : Number(count) + by

/**
 * 12345 as "1.2w". `cut` never shows more than there is: 1999 as "1.9k". `even` is for numbers whose width mustn't change
 * at every tap: 1000 as "1.0K".
 */
export function shortCount(count: Count, look?: 'cut' | 'even') {
  const whole = readCount(count)
  const step = steps.find(([size]) => whole >= size)
  if (!step) return String(count ?? '')
  const [size, unit] = step
  const tenths = (whole * 10) / size
  const short = (look === 'cut' ? Math.floor(tenths) : Math.round(tenths)) / 10
  return look === 'even' ? short.toFixed(1) + unit.toUpperCase() : short + unit
}

/** The first `most` characters of a text. An emoji counts as one: no address can hold a half of it. */
export function cutText(text: string, most: number, ending = '') {
  const signs = [...text]
  return signs.length > most ? signs.slice(0, most).join('') + ending : text
}

export function formatFileSize(bytes: number) {
  if (bytes <= 1024) return `${bytes}B`
  const kilobytes = bytes / 1024
  return kilobytes > 1024 ? `${(kilobytes / 1024).toFixed(1)}MB` : `${kilobytes.toFixed(1)}KB`
}

/** 1 when version `a` is newer than `b`, else -1. */
export function compareVersion(a: string, b: string) {
  const [left, right] = [a, b].map(version => version.split('.').map(Number))
  for (const [place, part] of left.entries()) {
    const difference = part - (right[place] ?? 0)
    if (difference) return difference > 0 ? 1 : -1
  }
  return -1
}

/** The back end writes its times as clocks in China show them, and so do the functions below, wherever the phone is. */
const aheadOfUtc = 8 * 3_600_000

/**
 * Milliseconds of a time as the back end sends it: "YYYY-MM-DD hh:mm:ss", perhaps without its end, or seconds since the
 * epoch.
 */
export function parseTime(time: Count): number {
  const text = String(time ?? '')
  if (!text) return NaN
  const seconds = Number(text)
  if (!Number.isNaN(seconds)) return seconds * 1000
  const parts = /^(\d{4})[-/](\d{1,2})[-/](\d{1,2})(?:[ T](\d{1,2}):(\d{1,2})(?::(\d{1,2}))?)?/.exec(text)
  if (!parts) return NaN
  const [year, month, day, hours = 0, minutes = 0, rest = 0] = parts.slice(1).map(part => Number(part ?? 0))
  return Date.UTC(year, month - 1, day, hours, minutes, rest) - aheadOfUtc
}

export const twoDigits = (number: number) => String(number).padStart(2, '0')

const dayNumber = (time: number) => Math.floor((time + aheadOfUtc) / 86_400_000)
/** Days between two times by the calendar. */
export const daysAgo = (time: number, now: number) => dayNumber(now) - dayNumber(time)

/** `date('Y-m-d H:i', time)` has two digits each; `n`, `j` and `G` are month, day and hour without a zero before them. */
export function date(format: string, time: number) {
  if (Number.isNaN(time)) return ''
  const [Y = '', m = '', d = '', H = '', i = '', s = ''] = new Date(time + aheadOfUtc)
    .toISOString()
    .split(/\D/)
  const parts: Record<string, string | number> = { Y, m, d, H, i, s, n: +m, j: +d, G: +H }
  return format.replace(/[YmdHisnjG]/g, letter => String(parts[letter]))
}

/** "今天", "昨天", "前天" or "2025-03-05". */
export const dayInWords = (time: number, now: number) =>
  ['今天', '昨天', '前天'][Math.max(0, daysAgo(time, now))] ?? date('Y-m-d', time)

/** "下午1:30" of today, "昨天 9:05", "前天 9:05" or "2025年3月5日". */
export function timeInWords(time: number, now: number) {
  const days = daysAgo(time, now)
  if (days < 0 || days > 2) return date('Y年n月j日', time)
  if (days) return `${dayInWords(time, now)} ${date('G:i', time)}`
  const hour = Number(date('G', time))
  return `${hour < 12 ? '上午' : '下午'}${hour % 12 || 12}${date(':i', time)}`
}

/** "今天", "昨天", "过去一周" or "更早". */
export const periodInWords = (time: number, now: number) =>
  daysAgo(time, now) < 2 ? dayInWords(time, now) : now - time < 8 * 86_400_000 ? '过去一周' : '更早'
