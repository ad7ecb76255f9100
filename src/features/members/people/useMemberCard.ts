/*
 * Loads a member's card and keeps it right while it is open. A fresh answer is first brought in
 * line with what the app knows about follows; after that, the events `followed` and `cardChanged`
 * change the card in place. Both ways use `count`, so the button and the number of fans move
 * together.
 */
import { computed } from 'vue'
import { type Id, isOk, isOn, isSameId, okReply } from '@/api/reply'
import { type CardRecord, getUserOtherInfo, userCard } from '@/api/members'
import { addToCount } from '@/kit/format'
import { on } from '@/store/events'
import { seenCard } from '@/ui/members/ucardHelper'
import { isFollowed } from '@/ui/members/useFollow'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** Counts a follower more or less, when the reader follows the member on any page. */
function count(card: CardRecord, { uid, on }: { uid: Id; on: boolean }): CardRecord {
  const { user, is_me, is_follow } = card
  const change = on ? 1 : -1
  // The news is about somebody else: on the reader's own card, the number of members they follow
  // changes; any other card stays as it is.
  if (!isSameId(uid, user.uid))
    return isOn(is_me) ? { ...card, user: { ...user, follow: addToCount(user.follow, change) } } : card
  // The card already says so, and counting again would be one too many.
  if (Boolean(Number(is_follow)) === on) return card
  return { ...card, is_follow: on ? 1 : 0, user: { ...user, fans: addToCount(user.fans, change) } }
}

/** School and work. */
export const useBackground = (uid: Id) =>
  useQuery(() => getUserOtherInfo({ uid }), { kept: `background-${uid}`, renews: true })

/** A member's card. The one of the last time shows until it has loaded. */
export function useMemberCard(uid: Id) {
  const answer = useQuery(
    async () => {
      const reply = await userCard({ uid })
      if (!isOk(reply)) return reply
      const { user, is_follow } = reply.data
      // The answer may be behind: with `is_follow` 0 and 8 fans, but a follow known to the app,
      // the card gets 1 and 9.
      return okReply(count(reply.data, { uid: user.uid, on: isFollowed({ ...user, is_follow }) }))
    },
    { kept: () => seenCard(uid), renews: true },
  )
  const card = computed(() => ifKnown(answer.now))
  // Does nothing until there is a card to change.
  const change = (changed: (card: CardRecord) => CardRecord) =>
    card.value && answer.change(changed(card.value))

  on('followed', news => change(card => count(card, news)))
  on('cardChanged', ({ uid: whose, my_picture, ...texts }) => {
    if (!isSameId(whose, uid)) return
    // The texts in the news replace those of the member, while a missing `my_picture` leaves the
    // pictures as they were.
    change(card => ({
      ...card,
      user: { ...card.user, ...texts },
      my_picture: my_picture ?? card.my_picture,
    }))
  })
  return { card, answer }
}
