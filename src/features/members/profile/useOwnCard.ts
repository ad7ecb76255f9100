import { isOk, type Reply, wordsOf } from '@/api/reply'
import { type CardRecord, editCard, userCard, userUpdateUserInfo } from '@/api/members'
import { toast } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { back } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { useGoingOn } from '@/ui/useGoingOn'

export type Photo = NonNullable<CardRecord['my_picture']>[number]

type Change = { nickname: string } | { signature: string } | { my_picture: Photo[] }

/** Sends a change. Each call wants two parts of the card: the unchanged one is sent as it is now. */
function send({ user, my_picture = [] }: CardRecord, change: Change): Promise<Reply> {
  if ('nickname' in change) return userUpdateUserInfo({ nickname: change.nickname, sex: user.sex ?? 0 })
  const card = { signature: user.signature ?? '', my_picture, ...change }
  return editCard({ signature: card.signature, picture: card.my_picture.map(({ id }) => id).join() })
}

/** Saves one part of the member's own card, shows it on every open page, and leads back. */
export function useOwnCard() {
  const goOn = useGoingOn()
  const store = useStore()
  const { uid = '' } = store.userInfo

  function show(change: Change) {
    emit('cardChanged', { uid, ...change })
    if (!('my_picture' in change)) store.changeUserInfo(change)
    void store.updateUserInfo({ force: true })
  }

  /** `saved` is called once the change is saved, to forget what the page has kept. */
  return async function save(wanted: (card: CardRecord) => Change, saved: () => unknown) {
    let change: Change | undefined
    const reply = await withSpinner(
      userCard({ uid }).then(card => {
        if (!isOk(card)) return card
        change = wanted(card.data)
        return send(card.data, change)
      }),
    )
    if (!isOk(reply)) return tellWhy(reply)
    toast(wordsOf(reply))
    if (change) show(change)
    saved()
    await goOn(back, { after: 500 })
  }
}
