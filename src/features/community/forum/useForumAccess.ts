import { computed, watch } from 'vue'
import { getFidPower, getForumPower } from '@/api/forumAccess'
import { type Id, infoOf, isLost, isOk, isOn, lostReply, noReply, okReply } from '@/api/reply'
import { ask } from '@/kit/dialogs'
import { isLowest, redirect } from '@/kit/navigation'
import { onPageHide, onPageShow, useBackCloses, usePage } from '@/kit/page'
import { backOrHome, openOverHome } from '@/store/wayfinding'
import { useGoingOn, useTurningAway } from '@/ui/useGoingOn'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { openIntroduction } from './openForum'
import { forumProblem, type useForum } from './useForum'
import { hasJoined } from './useJoining'

const disabled = '版块已被禁用或删除'
export const notAdmitted = '抱歉，您暂无权限访问版块，请加入后访问。'

/** Whether the member may look into a forum, where else they are led, and whether they may write there. */
export function useForumAccess(fid: Id, { forum, index }: ReturnType<typeof useForum>) {
  const access = useQuery(async () => {
    const [rights, browsing] = await Promise.all([
      getForumPower({ fid, action: 'visit,audit,send_thread' }),
      getFidPower({ fid, action: 'browse_power' }),
    ])
    if ([rights, browsing].some(reply => infoOf(reply) === disabled)) return noReply(disabled)
    if (isLost(browsing)) return lostReply
    const browses = isOk(browsing) && Boolean(Number(browsing.data.browse_power))
    return okReply({ ...(isOk(rights) && rights.data), browses })
  })
  const told = computed(() => ifKnown(access.now))

  /** "refused": only members look in. */
  const state = computed(() => {
    if (access.refusal || [index.now, access.now].includes('failed')) return 'failed'
    if (index.now === 'coming' || !told.value) return 'loading'
    return told.value.browses ? 'ready' : 'refused'
  })
  /** Whether those who may know of the forum, but not look into it, are led to its introduction. */
  const isClosed = computed(() => {
    const { visit, user } = told.value ?? {}
    const isHidden = visit && !isOn(visit.visit) && String(forum.value.attribute) === '2'
    return isHidden || (user?.is_user !== undefined && !Number(user.is_user))
  })

  const goOn = useGoingOn()
  const turnAway = useTurningAway()
  const page = usePage()
  const leadHome = useBackCloses(backOrHome)
  async function askToJoin() {
    if (await ask({ content: notAdmitted })) await openIntroduction(fid, openOverHome)
    // There is nothing to read here: "back" mustn't leave the app.
    else if (isLowest(page)) leadHome.opened()
  }
  watch(isClosed, closed => closed && goOn(() => openIntroduction(fid, redirect)))
  watch(state, (now, before) => now === 'refused' && before !== 'ready' && !isClosed.value && goOn(askToJoin))
  watch(
    () => access.refusal,
    refusal => refusal && turnAway(disabled),
  )

  const load = async () => (await Promise.all([index.renew(), access.renew()])).every(Boolean)
  /** Whether they were a member when another page covered this one: members see more than others. */
  let wasMember: boolean | undefined
  onPageHide(() => (wasMember = hasJoined(forum.value)))
  onPageShow(() => wasMember !== undefined && wasMember !== hasJoined(forum.value) && void load())

  return {
    state,
    message: computed(() => forumProblem(access.refusal ? access : index)),
    load,
    /** Whether the page has a button to publish something. */
    publishes: computed(
      () =>
        state.value === 'ready' &&
        String(forum.value.type) !== '4' &&
        Number(told.value?.send_thread?.send_thread ?? 1) === 1,
    ),
    /** Whether the member may write here, or could after joining. */
    mayPublish: computed(() => {
      const { audit, send_thread } = told.value ?? {}
      const admits = typeof audit === 'object' && isOn(audit.audit)
      return (hasJoined(forum.value) || admits) && isOn(send_thread?.send_thread)
    }),
  }
}
