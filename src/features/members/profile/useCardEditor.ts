import { computed } from 'vue'
import { type Id, isLost, isOk, okReply, reasonOf, type Reply } from '@/api/reply'
import {
  type Background,
  getUserOtherInfo,
  updateOtherUserInfo,
  userCard,
  userUpdateUserInfo,
} from '@/api/members'
import { useBackground, useMemberCard } from '@/features/members/people'
import { toast } from '@/kit/dialogs'
import { onPageShow } from '@/kit/page'
import { emit } from '@/store/events'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { storeAvatar } from '@/ui/members/storeAvatar'
import { ifKnown } from '@/ui/useQuery'
import { tellWhy } from '@/ui/publishing/contentViolation'

const fieldsOf = ({ company, school }: Background) => ({
  company: company?.name ?? '',
  companyNo: company?.credit_no ?? '',
  school: school?.name ?? '',
  schoolUser: school?.schoolUser ?? false,
})

/** How members change their own card: every change is sent at once. */
export function useCardEditor(uid: Id) {
  const store = useStore()
  const init = useInit()
  const { card, answer } = useMemberCard(uid)
  const background = useBackground(uid)

  /** A row for work or school: the chosen one, which shows before it is sent, or what the card has. */
  function rowOf(place?: { name?: string }) {
    const unchosen = '未选择'
    const unknown = background.now === 'coming' ? '' : background.now === 'failed' ? '加载失败' : unchosen
    return { value: place ? place.name || unchosen : unknown, empty: !place?.name }
  }

  /** Tells the member the back end's answer. Gives whether it has made the change. */
  function settle(reply: Reply) {
    tellWhy(reply)
    return isOk(reply)
  }

  /** Sends the work or school that was chosen on another page. The choice is kept until the back end has answered. */
  async function takeChoice() {
    const { unitAdd, schoolAdd } = store
    if (!unitAdd && !schoolAdd) return
    // The call wants both, so the other one is asked for first.
    const known = await withSpinner(getUserOtherInfo({ uid }))
    if (!isOk(known)) return toast(reasonOf(known))
    const chosen = {
      company: unitAdd?.list ?? known.data.company,
      school: schoolAdd?.list ?? known.data.school,
    }
    const wanted = fieldsOf(chosen)
    const isOther = JSON.stringify(wanted) !== JSON.stringify(fieldsOf(known.data))
    const reply = isOther ? await withSpinner(updateOtherUserInfo(wanted)) : okReply('')
    const isTaken = settle(reply)
    if (isLost(reply)) return
    background.change(isTaken ? chosen : known.data)
    store.unitAdd = store.schoolAdd = undefined
    if (!isTaken) return
    unitAdd?.taken?.()
    schoolAdd?.taken?.()
  }
  onPageShow(takeChoice)

  /** The call wants the nickname, too: it may have been changed elsewhere since the card came. */
  async function sendSex(sex: number) {
    const now = await userCard({ uid })
    return isOk(now) ? userUpdateUserInfo({ nickname: now.data.user.nickname, sex }) : now
  }

  return {
    card,
    answer,
    work: computed(() => rowOf(store.unitAdd?.list ?? ifKnown(background.now)?.company)),
    school: computed(() => rowOf(store.schoolAdd?.list ?? ifKnown(background.now)?.school)),
    /** Whether the name can't be changed, because the site shows members' real names. */
    isNameLocked: computed(
      () => Number(init.config.organization_set_data?.organization_show_nickname ?? 2) === 0,
    ),

    async setSex(sex?: number) {
      const before = card.value?.user
      if (!before || sex === undefined) return
      emit('cardChanged', { uid, sex })
      if (settle(await withSpinner(sendSex(sex)))) void store.updateUserInfo({ force: true })
      else emit('cardChanged', { uid, sex: before.sex })
    },

    async setAvatar(picture: string) {
      const stored = await storeAvatar(picture)
      if (stored) void answer.renew()
      return stored
    },
  }
}
