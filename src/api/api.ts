import { hideLoading, showLoading, toast } from '@/kit/dialogs'
import { request } from '@/kit/network'
import { getItem } from '@/kit/storage'
import { storageCache } from './cache'
import { hasReply, mayKeep, withoutNulls } from './http'
import { openLoginPage } from './loginWatch'
import { type Answer, type Id, type Reply } from './reply'
import { baseUrl } from './settings'
import { guestHeaders, tokenHeaders } from './tokens'

interface Options {
  showLoading?: boolean
  loadingText?: string
  loadingMask?: boolean
  /** 1: only for members; a guest gets the login page. */
  auth?: 1
  /** Answers from storage when it can. */
  cache?: boolean
  /** Seconds. */
  cacheTime?: number
  /** False: no toast when no answer comes. */
  msg?: boolean
}

const contentTypes = {
  GET: 'application/x-www-form-urlencoded;charset=utf-8',
  POST: 'application/json',
}

const sender =
  (method: 'GET' | 'POST', base = baseUrl) =>
  async <Data>(path: string, data: object = {}, options: Options = {}): Promise<Answer<Data>> => {
    if (options.auth === 1 && !getItem('token')) {
      void openLoginPage(false, 0)
      return false
    }
    const url = base + path
    const key = Object.keys(data).length ? url + JSON.stringify(data) : url
    const copy = options.cache && storageCache.get<Reply<Data>>(key)
    if (copy) return copy

    const member = getItem('token')
    if (options.showLoading) startLoading(options)
    const response = await request({
      url,
      method,
      data,
      headers: { 'Content-Type': contentTypes[method], ...tokenHeaders(url), ...guestHeaders(url) },
    }).catch(() => undefined)
    if (options.showLoading) stopLoading()

    if (!response || !hasReply<Data>(response)) {
      if (options.msg !== false) toast('网络繁忙', { mask: true })
      return {}
    }
    const reply = withoutNulls(response.data)
    if (options.cache && mayKeep(reply, member)) storageCache.put(key, reply, options.cacheTime)
    return reply
  }

/** The one indicator stays until the last call that wants it has ended. */
let waitingCalls = 0

function startLoading({ loadingText, loadingMask }: Options) {
  waitingCalls += 1
  showLoading(loadingText, loadingMask)
}

function stopLoading() {
  waitingCalls -= 1
  if (!waitingCalls) hideLoading()
}

/** For a call that the member waits for: they see when it takes a while, and when no answer comes. */
export async function answered<Answer>(call: Promise<Answer>): Promise<Answer | false> {
  let stop = () => {}
  const timer = setTimeout(() => {
    startLoading({ loadingText: '请稍候' })
    stop = stopLoading
  }, 600)
  try {
    return await call
  } catch (error) {
    console.error(error)
    toast('网络繁忙')
    return false
  } finally {
    clearTimeout(timer)
    stop()
  }
}

/** `date('Y-m-d H:i', time)`. */
export function date(format: string, time: number | string | Date) {
  const moment = new Date(time)
  const parts: Record<string, number> = {
    Y: moment.getFullYear(),
    m: moment.getMonth() + 1,
    d: moment.getDate(),
    H: moment.getHours(),
    i: moment.getMinutes(),
    s: moment.getSeconds(),
  }
  return format.replace(/[YmdHis]/g, letter => String(parts[letter]).padStart(2, '0'))
}

export function getUserId(): Id | false {
  const user = getItem<{ uid?: Id }>('userInfo')
  return (getItem('token') && user && user.uid) || false
}

/** Calls that have no function of their own. They never fail: without a good answer the reply is empty. */
export const api = {
  get: sender('GET'),
  post: sender('POST'),
  /** Takes a full address. */
  post2: sender('POST', ''),
  loading: (title = '请稍候', mask = false) => showLoading(title, mask),
  getUserId,
  date,
}
