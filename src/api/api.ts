import { hideLoading, showLoading, toast } from '@/kit/dialogs'
import { getItem } from '@/kit/storage'
import type { Id } from './reply'

/** The one indicator stays until the last call that wants it has ended. */
let waitingCalls = 0

function startLoading() {
  waitingCalls += 1
  showLoading('请稍候')
}

function stopLoading() {
  waitingCalls -= 1
  if (!waitingCalls) hideLoading()
}

/** For a call that the member waits for: they see when it takes a while, and when no answer comes. */
export async function answered<Answer>(call: Promise<Answer>): Promise<Answer | false> {
  let stop = () => {}
  const timer = setTimeout(() => {
    startLoading()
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
