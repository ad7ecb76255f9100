import type { InitConfig } from '@/api/initConfig'
import type { UserPower, WritingKind } from '@/api/records'
import { kindName, mayPublish, postKinds, writingKinds } from '@/ui/publishing/postKinds'

/** The kinds of posts in the history: those that the member may write, and two that the site writes. */
export function readKinds(config: InitConfig, power: UserPower) {
  const entries = Object.values(config.send_thread_type ?? {})
  if (!entries.length) return []
  const nameOf = (kind: WritingKind) =>
    kindName(kind, config, entries.find(({ sign }) => sign === postKinds[kind].sign)?.name)
  const own = (kinds: WritingKind[]) =>
    kinds
      .filter(kind => entries.some(({ sign }) => sign === postKinds[kind].sign))
      .filter(kind => mayPublish(kind, power, config))
      .map(kind => ({ id: postKinds[kind].sign, name: nameOf(kind) }))
  const news = { id: 'news', name: '资讯' }
  const events = { id: 'event', name: '活动' }
  // Without videos the news come last.
  return entries.some(({ sign }) => sign === 'video')
    ? [...own([1, 2, 6]), news, ...own([11, 12]), events]
    : [...own(writingKinds), events, news]
}
