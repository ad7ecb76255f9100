import { computed } from 'vue'
import { type Id, isLost, isOk, type Reply } from '@/api/reply'
import { type Background, getUserOtherInfo, updateOtherUserInfo } from '@/api/members'
import { useBackground, useMemberCard } from '@/features/members/people'
import { onPageShow } from '@/kit/page'
import { emit } from '@/store/events'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { storeAvatar } from '@/ui/members/storeAvatar'
import { ifKnown } from '@/ui/useQuery'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { sendChanges } from '@/ui/sendChanges'
import { useOwnCard } from './useOwnCard'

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
  const { savePerson } = useOwnCard()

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
    const reply = await withSpinner(
      sendChanges<Background>({
        own: { company: unitAdd?.list, school: schoolAdd?.list },
        now: () => getUserOtherInfo({ uid }),
        words: { company: '工作单位', school: '学校' },
        send: (chosen, open) => open(updateOtherUserInfo)(fieldsOf(chosen)),
      }),
    )
    if (!reply) return
    const isTaken = settle(reply)
    if (isLost(reply)) return
    if (isTaken) {
      const { company, school } = ifKnown(background.now, {})
      background.change({ company: unitAdd?.list ?? company, school: schoolAdd?.list ?? school })
      unitAdd?.taken?.()
      schoolAdd?.taken?.()
    }
    store.unitAdd = store.schoolAdd = undefined
  }
  onPageShow(takeChoice)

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
      const reply = await withSpinner(savePerson({ own: { sex } }))
      if (!reply || !settle(reply)) emit('cardChanged', { uid, sex: before.sex })
    },

    async setAvatar(picture: string) {
      const stored = await storeAvatar(picture)
      if (stored) void answer.renew()
      return stored
    },
  }
}
