import type { PointsEntry } from '@/api/signIn'
import { transformTime } from '../wallet'

const undone = ['关注', '点赞', '收藏帖子', '加入版块']

/** What has changed the points. "取消" stands before what was taken back. */
export function entryTitle({ model, type, explain = '' }: PointsEntry) {
  if (model === '签到') return '签到'
  return Number(type) === 0 && undone.includes(explain) ? `取消${explain}` : explain
}

/** "2024/3/5 09:07" */
export const entryTime = ({ create_time }: PointsEntry) => transformTime(create_time).replaceAll('-', '/')

export const changesOf = (score: PointsEntry['score'] = []) => score.filter(({ value }) => Number(value))
