import { onBeforeUnmount, ref } from 'vue'
import { type Id, isOk, isOn, isSameId, reasonOf } from '@/api/reply'
import { getUserOtherInfo, userCard } from '@/api/members'
import { countOn } from '@/kit/format'
import { on } from '@/store/events'
import { cardCopy } from '@/ui/members/ucardHelper'
import { isFollowed } from '@/ui/members/useFollow'
import { useQuery } from '@/ui/useQuery'

/** A member's card, as it was last seen until it has been loaded. */
export function useMemberCard(uid: Id) {
  const copy = cardCopy(uid)
  const card = ref(copy.get()?.card)
  /** School and work. */
  const background = useQuery(() => getUserOtherInfo({ uid }), { kept: `background-${uid}` })
  /** Why there is no card. */
  const failure = ref('')

  /** An answer that was asked for before the member changed their card is too old. */
  let changes = 0

  async function loadCard() {
    failure.value = ''
    const before = changes
    const reply = await userCard({ uid })
    if (before !== changes) return
    if (isOk(reply)) {
      card.value = reply.data
      const { user, is_follow } = reply.data
      count({ uid: user.uid, on: isFollowed({ uid: user.uid, is_follow }) })
      copy.add({ card: reply.data })
    } else if (!card.value) failure.value = reasonOf(reply)
    return isOk(reply)
  }

  function load() {
    void background.renew()
    return loadCard()
  }

  /** The numbers follow what the reader does on any page. */
  function count({ uid, on }: { uid: Id; on: boolean }) {
    if (!card.value) return
    const { user, is_me, is_follow } = card.value
    const change = on ? 1 : -1
    if (!isSameId(uid, user.uid)) {
      if (isOn(is_me)) user.follow = countOn(user.follow, change)
    } else if (Boolean(Number(is_follow)) !== on) {
      card.value.is_follow = on ? 1 : 0
      user.fans = countOn(user.fans, change)
    }
  }
  onBeforeUnmount(on('followed', count))

  onBeforeUnmount(
    on('cardChanged', ({ uid: whose, my_picture, ...texts }) => {
      if (!card.value || !isSameId(whose, uid)) return
      changes++
      card.value = {
        ...card.value,
        user: { ...card.value.user, ...texts },
        my_picture: my_picture ?? card.value.my_picture,
      }
      copy.add({ card: card.value })
    }),
  )

  return { card, background, failure, load, loadCard }
}
