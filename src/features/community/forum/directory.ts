import { computed, ref } from 'vue'
import { forumListOne, type ForumSection, type ListedForum } from '@/api/forums'
import { infoOf, isLost, isOk, isOn } from '@/api/reply'
import { watchMember } from '@/api/session'
import { useForumWord, useInit } from '@/store/init'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { launched } from '@/store/launched'
import { sharedRecord } from '@/store/records'

/** Forums of the site itself, and those that members have made. */
export type ForumKind = 'official' | 'user'

/** What the site has set for its directory. */
export function useDirectorySettings() {
  const init = useInit()
  const settings = computed(() => init.config.forum_set ?? {})
  return {
    forumName: useForumWord(),
    hasUserForums: computed(() => isOn(settings.value.user_forum_is_show)),
    mayCreate: computed(() => Number(settings.value.user_can_add_forum) !== 0),
    /** 1: one long list, else classes beside their forums. */
    layoutOf: (kind: ForumKind) =>
      Number(kind === 'official' ? settings.value.official_h5 : settings.value.user_forum_h5),
  }
}

/** The directory as the app reads it: its answer tells by a field of its own whether the member has joined. */
const readable = (classes: ForumSection[]) =>
  classes
    .map(({ name, child_list }) => ({
      name,
      child_list: (child_list ?? []).map(({ is_follow, ...forum }) => {
        const is_member = is_follow === undefined ? forum.is_member : Number(is_follow) ? 1 : 0
        return sharedRecord<'forum', ListedForum>('forum', { ...forum, is_member })
      }),
    }))
    .filter(({ child_list }) => child_list.length)

/** The forums of one kind, in their classes, at first as they were last time. */
export function useForumClasses(kind: ForumKind) {
  const copy = keptUntilLogout<ForumSection[]>(`${kind}Forums`)
  const known = copy.get()
  /** Unknown until the first answer. */
  const classes = ref(known && readable(known))
  const forums = computed(() => (classes.value ?? []).flatMap(({ child_list }) => child_list))

  async function ask(): Promise<string> {
    await launched
    const isSame = watchMember()
    const reply = await forumListOne({ is_official: kind === 'official' ? '1' : '2' })
    // Whoever is logged in by now, or a guest, gets an answer of their own.
    if (isLost(reply) && !isSame()) return ask()
    if (isLost(reply)) return '网络异常，请检查网络后重试'
    if (!isOk(reply)) return infoOf(reply) || '数据加载失败'
    const { list = [] } = reply.data
    classes.value = readable(list)
    copy.set(list)
    return ''
  }

  const error = ref('')
  let asking: Promise<string> | undefined
  /** Loads the classes; the old ones stay until the answer comes. Gives in words what went wrong. */
  async function load() {
    error.value = ''
    error.value = await (asking ??= ask().finally(() => (asking = undefined)))
    return error.value
  }

  return { classes, hot: computed(() => forums.value.filter(({ is_hot }) => isOn(is_hot))), error, load }
}
