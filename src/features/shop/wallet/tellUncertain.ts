import { ask } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'

/** A withdrawal had no answer: the money may be on its way, and another try would send it twice. */
export async function tellUncertain(records: string) {
  const content = '没有收到提现结果。请先在提现记录中确认，不要重复提交。'
  if (await ask({ title: '网络繁忙', content, confirmText: '查看提现记录' })) await redirect(records)
}
