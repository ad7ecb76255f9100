import { hideLoading, showLoading } from '@/kit/dialogs'
import { getItem } from '@/kit/storage'
import type { Id } from './reply'

/** Calls that take a while: their one indicator stays until the last of them has ended. */
let waitingCalls = 0

/** For a call that the member waits for: they see when it takes a while. */
export async function answered<Answer>(call: Promise<Answer>): Promise<Answer> {
  let isSlow = false
  const timer = setTimeout(() => {
    isSlow = true
    waitingCalls += 1
    showLoading('请稍候')
  }, 600)
  try {
    return await call
  } finally {
    clearTimeout(timer)
    if (isSlow && !--waitingCalls) hideLoading()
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
