import type { PointsEntry } from '@/api/signIn'

const undone = ['关注', '点赞', '收藏帖子', '加入版块']

/** What has changed the points; what was taken back says so. */
export function titleOf({ model, type, explain = '' }: PointsEntry) {
  if (model === '签到') return '签到'
  return Number(type) === 0 && undone.includes(explain) ? `取消${explain}` : explain
}

/** "2024/3/5 09:07" */
export function transformTime(seconds: PointsEntry['create_time']) {
  const time = new Date(Number(seconds) * 1000)
  const minutes = String(time.getMinutes()).padStart(2, '0')
  const hours = String(time.getHours()).padStart(2, '0')
  return `${time.getFullYear()}/${time.getMonth() + 1}/${time.getDate()} ${hours}:${minutes}`
}

export const changesOf = (score: PointsEntry['score'] = []) => score.filter(({ value }) => Number(value))
