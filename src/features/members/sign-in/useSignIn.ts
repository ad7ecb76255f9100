import { computed, ref, watch, watchEffect } from 'vue'
import { isOld } from '@/api/asked'
import { amountOf, sumOf } from '@/api/money'
import { isOk, reasonOf } from '@/api/reply'
import { secondsOfWeek, siteDay, weekday } from '@/api/siteDays'
import { getSignList, jifentype, qiandao, type SignedIn, usergrade } from '@/api/signIn'
import { toast } from '@/kit/dialogs'
import { onVisit } from '@/kit/page'
import { whileShown } from '@/kit/whileShown'
import { seenGrade } from '@/store/member'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** How many points of one kind the member has. */
export const scoreOf = (member: object, flag: string) => amountOf(Reflect.get(member, flag))

/** The member's week, points and level, and signing in for the day. */
export function useSignIn() {
  const store = useStore()
  const week = useQuery(getSignList, { kept: 'signnum', lifetime: secondsOfWeek, renews: true })
  const scoreTypes = useQuery(jifentype, { kept: 'userjifen', renews: true })
  const level = useQuery(usergrade, { kept: seenGrade, renews: true })
  const today = ref(siteDay())
  const hasSigned = computed(() => store.userInfo.signed_day === today.value)

  const renewMember = () => void store.updateUserInfo({ force: true })
  onVisit(renewMember)
  async function renew() {
    renewMember()
    const outcomes = await Promise.all([week.renew(), scoreTypes.renew(), level.renew()])
    return outcomes.every(Boolean)
  }

  const keepTime = () => void (today.value = siteDay())
  watchEffect(keepTime)
  whileShown(30_000, keepTime)
  watch(today, () => void renew())

  /** Shows a sign-in at once: the day's tick, the streak, the points and the button. */
  function show({ scores = [] }: SignedIn) {
    const amounts = scores.map(({ flag, num }) => [flag, sumOf(scoreOf(store.userInfo, flag), num)])
    store.changeUserInfo({ ...Object.fromEntries(amounts), qiandao: 1, signed_day: siteDay() })
    const known = ifKnown(week.now)
    if (!known) return
    const { sign_list, sign_count } = known
    week.change({
      sign_list: sign_list?.map((day, index) => (index === weekday() ? { sign: 1 } : day)),
      sign_count: Number(sign_count ?? 0) + 1,
    })
  }

  /** Gives what it has brought. */
  const signIn = singly(async () => {
    if (hasSigned.value && !isOld(store.userInfo)) return
    const reply = await withSpinner(qiandao())
    const signed = isOk(reply) ? (reply.data ?? {}) : undefined
    if (signed) show(signed)
    if (!isOk(reply)) toast(reasonOf(reply))
    // The sign-in may have counted although the answer got lost.
    void renew()
    return signed
  })

  return { week, scoreTypes, level, hasSigned, signIn, renew }
}
