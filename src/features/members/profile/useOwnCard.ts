/*
 * Saves the card in two pairs, name with sex and signature with photos, because each call wants
 * both of its parts even if one has changed. `now` reads the stored pair, `sendChanges` gets it
 * along with the changes, and the shared `save` tells the open pages and the store only after an
 * accepted reply.
 */
import type { Numeric } from '@/api/records'
import { isOk, partOf } from '@/api/reply'
import { type CardRecord, editCard, infoGet, userCard, userUpdateUserInfo } from '@/api/members'
import { emit } from '@/store/events'
import { useStore } from '@/store/root'
import { type Changes, sendChanges } from '@/ui/sendChanges'

export type Photo = NonNullable<CardRecord['my_picture']>[number]

// Each call wants two parts of the card.
interface Person {
  nickname: string
  sex: Numeric
}
interface Portrait {
  signature: string
  my_picture: Photo[]
}

/** Changes the member's own card, and shows it on every open page once it is saved. */
export function useOwnCard() {
  const store = useStore()
  // Read once, at the call: a later change of member doesn't reach it.
  const { uid = '' } = store.userInfo

  async function save<Part extends Person | Portrait>(changes: Changes<Part>) {
    let saved: Partial<Part> = {}
    const reply = await sendChanges({
      ...changes,
      // Notes what really goes out, to be announced after the reply. It must follow the spread, or
      // the caller's `send` would replace it.
      send: (part, open) => changes.send((saved = part), open),
    })
    if (reply && isOk(reply)) {
      // Photos go to the open pages only; the store's user record takes just the texts.
      const { my_picture, ...texts }: Partial<Person & Portrait> = saved
      emit('cardChanged', { uid, my_picture, ...texts })
      store.changeUserInfo(texts)
      void store.updateUserInfo({ force: true })
    }
    return reply
  }

  return {
    savePerson: (changes: Pick<Changes<Person>, 'known' | 'own'>) =>
      save<Person>({
        ...changes,
        // A card may show a real name, which is no nickname.
        now: () => partOf(infoGet(), ({ nickname = '', sex = 0 }) => ({ nickname, sex: Number(sex) })),
        words: { nickname: '昵称', sex: '性别' },
        send: (person, open) => open(userUpdateUserInfo)(person),
      }),
    savePortrait: (changes: Pick<Changes<Portrait>, 'known' | 'own'>) =>
      save<Portrait>({
        ...changes,
        now: () =>
          partOf(userCard({ uid }), ({ user, my_picture = [] }) => ({
            signature: user.signature ?? '',
            my_picture,
          })),
        words: { signature: '简介', my_picture: '我的照片' },
        // Only the ids are sent, in the order of the photos, such as "60000,60001".
        send: ({ signature, my_picture }, open) =>
          open(editCard)({ signature, picture: my_picture.map(({ id }) => id).join() }),
      }),
  }
}
