import type { ForumClass, ForumSection, ListedForum } from '@/api/forums'
import { type Id, isOn, isSameId } from '@/api/reply'
import { phoneItem } from '@/kit/storage'
import { keptUntilLogout } from '@/store/keptUntilLogout'

export const lastForum = phoneItem<Id>('lastForum')
/** What `forumSend` brings. */
export const seenForums = () => keptUntilLogout<{ list: ForumSection[] }>('forumsToPublishIn')

export const takes = (forum: ListedForum, type: string) => String(forum.type).split(',').includes(type)

export const isJoined = ({ is_follow }: ListedForum) => Boolean(Number(is_follow ?? 0))

/** The forums in which the member can publish this type. The group of the forum used last comes first. */
export function forumGroups(sections: ForumSection[], type: string, last?: Id) {
  const groups = sections
    .map(({ name, child_list = [] }) => ({
      name,
      child_list: child_list.filter(forum => takes(forum, type) && isJoined(forum)),
    }))
    .filter(({ child_list }) => child_list.length)
  const recent = groups.find(({ child_list }) => child_list.some(({ id }) => isSameId(id, last)))
  if (!recent) return groups
  return [{ ...recent, name: '最近选择' }, ...groups.filter(group => group !== recent)]
}

/** The class of posts that belong to none. */
export const general: ForumClass = { id: 0, name: '综合' }

/** Whether posts in a class can go without a name. When no class allows it, what the forum says holds for all. */
export function takesNamelessPosts(forumAllows: unknown, classes: ForumClass[], tid: Id) {
  const isGeneralFree = isOn(forumAllows) && String(classes[0]?.is_anonymous_choose) === '0'
  const chosen = classes.find(({ id }) => isSameId(id, tid))
  const isFree = chosen ? isOn(chosen.is_anonymous) : isGeneralFree
  const decide = isGeneralFree || classes.some(({ is_anonymous }) => isOn(is_anonymous))
  return decide ? isFree : isOn(forumAllows)
}
