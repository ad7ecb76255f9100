import type { ForumClass, ForumSection, ListedForum } from '@/api/forums'
import { type Flag, type Id, isOn, isSameId } from '@/api/reply'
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

/** The classes of a forum, with 综合 for posts that belong to none of them. */
export function withGeneral(classes: ForumClass[], allowsNameless: unknown): ForumClass[] {
  const isAllowed = isOn(allowsNameless) && String(classes[0]?.is_anonymous_choose) === '0'
  return [{ id: 0, name: '综合', is_anonymous: isAllowed ? 1 : 0 }, ...classes]
}

/** Whether posts in a class can be anonymous. When no class allows it, the forum's setting decides. */
export function namelessIn(chosen: ForumClass, classes: ForumClass[], forumAllows: unknown): Flag {
  const decides = classes.some(({ is_anonymous }) => isOn(is_anonymous))
  return isOn(decides ? chosen.is_anonymous : forumAllows) ? 1 : 0
}
