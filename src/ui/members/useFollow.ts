import { ref, watchEffect } from 'vue'
import { isOld, timeOf } from '@/api/asked'
import type { UserSummary } from '@/api/records'
import { type Id, infoOf, isSameId, partOf } from '@/api/reply'
import { follow, userCard } from '@/api/members'
import { ask } from '@/kit/dialogs'
import { addToCount } from '@/kit/format'
import { emit, on } from '@/store/events'
import { allKnown, keepNews, newsOf } from '@/store/records'
import { useStore } from '@/store/root'
import { type Change, tryChange } from '@/ui/tryChange'

const nameOf = (uid: Id) => `followed ${uid}`
on('followed', ({ uid, on }) => {
  keepNews(nameOf(uid), on)
  const written = (['post', 'activity', 'comment', 'activity comment'] as const).flatMap(allKnown)
  note(
    written.map(({ user }) => user),
    uid,
    on,
  )
})

export interface Followed {
  uid: Id
  is_follow?: unknown
}
const isMarked = ({ is_follow = 0 }: { is_follow?: unknown }) => Boolean(Number(is_follow))

/** Whether the reader follows a member. A record that was asked for before their last tap doesn't know of it. */
export const isFollowed = (member: Followed) => newsOf(nameOf(member.uid), timeOf(member)) ?? isMarked(member)

function note(members: Pick<UserSummary, 'uid' | 'is_follow' | 'fans'>[], uid: Id, on: boolean) {
  for (const member of members) {
    if (!isSameId(member.uid, uid) || isMarked(member) === on) continue
    member.is_follow = on ? 1 : 0
    member.fans = addToCount(member.fans, on ? 1 : -1)
  }
}
/** Keeps a list of members up to date, also those who aren't drawn yet: whom the member follows, and their fans. */
export const noteFollows = (members: () => Parameters<typeof note>[0]) =>
  on('followed', news => note(members(), news.uid, news.on))

/** Follows a member, or stops that. */
export const tryFollow = (uid: Id, change: Pick<Change, 'isOn' | 'isOld' | 'words'> = {}) =>
  tryChange(nameOf(uid), {
    ...change,
    show: on => emit('followed', { uid, on }),
    call: (_, open) => open(follow)({ uid }),
    look: () => partOf(userCard({ uid }), isMarked),
  })

/** A button that follows a member, or stops that. It shows at once wherever they are shown: `followed` tells it. */
export function useFollow(
  member: () => Followed,
  /**
   * `confirm` asks the member before they stop following somebody; `plain` tells them only whether they follow now, and
   * not the back end's own words.
   */
  { confirm = false, plain = false } = {},
) {
  const store = useStore()
  const followed = ref(false)
  watchEffect(() => (followed.value = isFollowed(member())))
  on('followed', news => {
    if (isSameId(news.uid, member().uid)) followed.value = news.on
  })

  return {
    followed,
    /** Resolves with true when the back end has agreed. */
    async toggle() {
      const { uid } = member()
      if (confirm && followed.value && !(await ask({ content: '确定不再关注？' }))) return false
      const reply = await tryFollow(uid, {
        isOn: () => followed.value,
        // Some lists don't tell whom the reader follows.
        isOld: () => member().is_follow === undefined || isOld(member()),
        words: (reply, on) => (plain ? (on ? '已关注' : '取消关注') : infoOf(reply)),
      })
      // The number of members whom they follow changes, too.
      if (reply) void store.updateUserInfo({ force: true })
      return !!reply
    },
  }
}
