import { computed, onBeforeUnmount, ref, shallowRef } from 'vue'
import type { ForumAccessRecord } from '@/api/records'
import { type Id, infoOf, isLost, isOk, isOn } from '@/api/reply'
import { getFidPower, getForumPower } from '@/api/forums'
import { ask } from '@/kit/dialogs'
import { redirect, relaunch } from '@/kit/navigation'
import { onNetworkBack } from '@/kit/network'
import { onPageShow } from '@/kit/page'
import { launched } from '@/store/launched'
import { useGoingOn, useTurningAway } from '@/ui/useGoingOn'
import { openIntroduction } from './openForum'
import { noAnswer, type useForumRecord } from './useForumRecord'
import { hasJoined } from './useJoining'

const disabled = '版块已被禁用或删除'
export const notAdmitted = '抱歉，您暂无权限访问版块，请加入后访问。'

/** Whether the member may look into a forum, where else they are led, and whether they may write there. */
export function useForumAccess(fid: Id, { forum, ask: askRecord }: ReturnType<typeof useForumRecord>) {
  const access = shallowRef<ForumAccessRecord>()

  /** "refused": only members look in. */
  const state = ref<'loading' | 'ready' | 'refused' | 'failed'>('loading')
  const message = ref('')
  function fail(text: string) {
    state.value = 'failed'
    message.value = text
  }

  const goOn = useGoingOn()
  const leadAway = useTurningAway()
  function turnAway() {
    fail(disabled)
    leadAway(disabled)
  }

  /** The number of the latest loading: answers to earlier ones are ignored. */
  let run = 0
  let askedAs = false

  /** Sends members away who may know of the forum, but not look into it. True when nothing more is to be done. */
  async function askRights(mine: number, record: Promise<unknown>) {
    const reply = await getForumPower({ fid, action: 'visit,audit,send_thread' })
    await record
    if (mine !== run) return true
    if (infoOf(reply) === disabled) {
      // Answers that are still on their way are ignored from now on.
      run++
      turnAway()
      return true
    }
    access.value = isOk(reply) ? reply.data : {}
    const { visit, user } = access.value
    const isClosed = visit && !isOn(visit.visit) && String(forum.value.attribute) === '2'
    const hasPaid = user?.is_user === undefined || Number(user.is_user)
    if (!isClosed && hasPaid) return false
    goOn(() => openIntroduction(fid, redirect))
    return true
  }

  /** Whether the posts may be seen, or in words why that can't be told. */
  async function askAdmission(record: Promise<string | undefined>) {
    const browsing = getFidPower({ fid, action: 'browse_power' })
    const [failure, reply] = await Promise.all([record, browsing])
    if (infoOf(reply) === disabled) return disabled
    if (isLost(reply)) return noAnswer
    return failure ?? (isOk(reply) && Boolean(Number(reply.data.browse_power)))
  }

  async function load() {
    const mine = ++run
    const isOpening = state.value !== 'ready'
    if (isOpening) state.value = 'loading'
    await launched
    const record = askRecord()
    const rights = askRights(mine, record)
    const before = forum.value.is_member
    const admitted = await askAdmission(record)
    if (mine !== run) return
    // The member has joined or left meanwhile, which changes what they may see.
    if (before !== undefined && hasJoined({ is_member: before }) !== hasJoined(forum.value)) return load()
    askedAs = hasJoined(forum.value)
    if (admitted === disabled) turnAway()
    else if (typeof admitted === 'string') {
      if (isOpening) fail(admitted)
      return false
    } else {
      state.value = admitted ? 'ready' : 'refused'
      if (!admitted && isOpening && !(await rights)) goOn(askToJoin)
    }
  }

  async function askToJoin() {
    if (await ask({ content: notAdmitted })) await openIntroduction(fid, relaunch)
  }

  /** Loads anew after the member has joined or left, which changes what they may see. */
  const renewAfterJoining = () => state.value !== 'loading' && askedAs !== hasJoined(forum.value) && load()
  onPageShow(renewAfterJoining)
  const isMissing = () => state.value === 'failed' && message.value === noAnswer
  onBeforeUnmount(onNetworkBack(() => void (isMissing() && load())))
  void load()

  const publishes = computed(() => {
    const { send_thread } = access.value ?? {}
    return (
      state.value === 'ready' &&
      access.value &&
      String(forum.value.type) !== '4' &&
      Number(send_thread?.send_thread ?? 1) === 1
    )
  })

  return {
    state,
    message,
    load,
    renewAfterJoining,
    /** Whether the page has a button to publish something. */
    publishes,
    /** Whether the member may write here, or could after joining. */
    mayPublish: computed(() => {
      const { audit, send_thread } = access.value ?? {}
      const admits = typeof audit === 'object' && isOn(audit.audit)
      return (hasJoined(forum.value) || admits) && isOn(send_thread?.send_thread)
    }),
  }
}
