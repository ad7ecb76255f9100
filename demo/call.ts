import type { Member } from './seed'
import type { Site } from './site'

export interface Call {
  site: Site
  /** The fields of the query, JSON body or form. An uploaded file is a `File`. */
  fields: Record<string, unknown>
  /** Missing for a guest. */
  member?: Member
  request: Request
}

/**
 * Answers by path: `{ 'vyapi/com/threadInfo': ({ site, fields }) => ok(...) }`. Letter case and slashes don't
 * count. A path that ends with "/*" finds its last part in `fields.value`.
 */
export type Paths = Record<string, (call: Call) => unknown>

/** Paths are compared in this form. */
export const plainPath = (path: string) =>
  path
    .replace(/\/+/g, '/')
    .replace(/^\/|\/$/g, '')
    .toLowerCase()

export const ok = (data: unknown, more?: object) => ({ code: 200, msg: 'ok', data, ...more })

export const refuse = (info: string, more?: object) => ({ code: 200, msg: 'error', data: { info, ...more } })

/** For calls whose `data` is the reason itself. */
export const refuseInWords = (text: string) => ({ code: 200, msg: 'error', data: text })

/** For calls such as the wallet's, whose refusals look like a success. */
export const refuseAsOk = (info: string) => ok({ info, status: false })

/** For the mall, the school and the points mall, whose refusals have a form of their own. */
export const refuseInShop = (text: string) => ({ code: 400, msg: text, data: '' })

/** Sends the caller to the login page. */
const needLogin = refuse('请先登录', { need_login: 1 })

/** Ends a call from anywhere inside its answer: `throw new Refusal(refuse('...'))`. */
export class Refusal extends Error {
  constructor(readonly reply: object) {
    super('refused')
  }
}

/** The member who calls; a guest is sent to the login page. */
export function loggedIn({ member }: Call): Member {
  if (!member) throw new Refusal(needLogin)
  return member
}

/** Flags are sent as numbers. */
export const flag = (on: unknown): 0 | 1 => (on ? 1 : 0)

/** The part of a list that `page` (from 1) with `row` or `limit` asks for. */
export function pageOf<Item>(list: Item[], { page, row, limit }: Record<string, unknown>, usual = 10) {
  const size = Number(row) || Number(limit) || usual
  const start = (Math.max(Number(page) || 1, 1) - 1) * size
  return list.slice(start, start + size)
}
