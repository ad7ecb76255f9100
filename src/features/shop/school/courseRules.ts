import { isInTokens } from '@/api/money'
import type { Numeric } from '@/api/records'
import type { CourseRecord, Lesson } from '@/api/shopRecords'
import { type Id, isOn } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { useInit } from '@/store/init'

/** What decides which step comes next for a reader. */
export interface Reader {
  isMember: boolean
  /** Whether the site sells memberships. */
  hasMemberships: boolean
  isIos?: boolean
}

/** Whether a course is free on iPhones: there it can be read at once. */
export const isOpenOnIphones = ({ ios_price }: Partial<CourseRecord>) => ios_price === '0.00'

/** The next step for the reader of a course, as its button names it. */
export function nextStep(course: Partial<CourseRecord>, { isMember, hasMemberships, isIos }: Reader) {
  if (isOn(course.is_set)) return 'read'
  if (isOn(course.is_member_goods) && hasMemberships && !isMember) return 'join'
  if (isIos && isOpenOnIphones(course)) return 'open'
  return isOn(course.is_free) ? 'free' : 'buy'
}

/** An order has only one kind of money: says why these courses can't be ordered together. */
export const whyApart = (courses: Parameters<typeof isInTokens>[0][]) =>
  new Set(courses.map(isInTokens)).size > 1 && `人民币和${useInit().config.token_name}的课程请分开结算`

/** Whether a lesson is a free sample. The calls have different names for it. */
export const mayTry = ({ is_trial, is_read }: Partial<Lesson>) => isOn(is_trial) || isOn(is_read)

const pages: Partial<Record<string, `read${'Article' | 'Audio' | 'Video'}`>> = {
  1: 'readArticle',
  2: 'readAudio',
  3: 'readVideo',
}
/** The kind of lessons that a page shows: 1 article, 2 audio, 3 video; nothing if it shows all kinds. */
export const kindOfPage = (route: string) =>
  Object.entries(pages).find(([, name]) => route.split('/').at(-1) === name)?.[0]

/** The address where a lesson is read; nothing for a kind that the app doesn't know. */
export function readingAddress(
  gid: Id,
  { id, type, place }: Pick<Lesson, 'id' | 'type'> & { place: number },
  owned: boolean,
) {
  const page = pages[String(type)]
  const how = owned ? { isBuy: 1, num: place } : { isBuy: 0, isRead: 1, num: place }
  return page && toAddress(`/packageC/columnsRead/${page}`, { gid, id, ...how })
}

/** A count in short, never rounded up: 99999 is "9.9w". */
export const countText = (count?: Numeric) =>
  Number(count) >= 10_000 ? `${(Math.floor(Number(count) / 1000) / 10).toFixed(1)}w` : String(count ?? 0)

const punctuation = /[!-/:-@[-`{-~：、？，。（）｛｝【】…￣“”]/g
/** How many letters an article has, and how many minutes it takes to read. */
export function lengthOf(html = '') {
  const count = html
    .replace(/<\/?[^>]+>/g, '')
    .replace(/\s/g, '')
    .replace(punctuation, '').length
  return {
    count: count > 1000 ? `${(Math.trunc(count / 100) / 10).toFixed(1)}K` : String(count),
    minutes: Math.max(1, Math.round(count / 350)),
  }
}
