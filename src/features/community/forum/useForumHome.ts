import { computed, ref, shallowRef, watch } from 'vue'
import { removeRequestCache } from '@/api/cache'
import { type ForumIndex, forumIndex, type ForumNotice } from '@/api/com'
import { type ForumActivity, getForumEventTwo } from '@/api/event'
import type { ForumAccessRecord, ForumRecord, PostRecord } from '@/api/records'
import { type Answer, type Id, infoOf, isOk, isOn } from '@/api/reply'
import { getFidPower, getForumPower } from '@/api/vyapi'
import { ask, toast } from '@/kit/dialogs'
import { redirect, relaunch, topPage } from '@/kit/navigation'
import { onPageShow, usePage } from '@/kit/page'
import { launched } from '@/store/launched'
import { backOrHome } from '@/store/navigation'
import { getPageCache, setPageCache } from '@/store/pageCache'
import { type ForumTabPosts, openForumTab } from './forumTab'
import { openIntroduction } from './openForum'
import { forumAtTap, showForums } from './shownForums'
import { hasJoined } from './useJoining'

/** What the last visit has left. */
interface Seen {
  forum?: ForumRecord
  activity?: ForumActivity[]
  notice?: ForumNotice[]
}

const disabled = '版块已被禁用或删除'
const noAnswer = '网络异常，请检查网络后重试'
export const notAdmitted = '抱歉，您暂无权限访问版块，请加入后访问。'

/** One forum: its record and what stands above its posts, its tabs, and what the member may do there. */
export function useForumHome(fid: Id) {
  const page = usePage()
  const copy = `forum-${fid}`
  const seen = getPageCache<Seen>(copy)
  const remember = (key: keyof Seen, value: unknown) => setPageCache({ name: copy, key, value })

  const forum = ref(forumAtTap(fid, seen?.forum))
  showForums(() => [forum.value])
  const notices = shallowRef(seen?.notice ?? [])
  const activities = shallowRef(seen?.activity ?? [])
  const tabs = shallowRef<ForumTabPosts[]>([])
  const access = shallowRef<ForumAccessRecord>()

  /** "refused": only members look in. */
  const state = ref<'loading' | 'ready' | 'refused' | 'failed'>('loading')
  const message = ref('')
  function fail(text: string) {
    state.value = 'failed'
    message.value = text
  }

  /** Where an answer sends the member. It may come while they are on another page. */
  const way = shallowRef<() => unknown>()
  watch([way, topPage], ([go, top]) => {
    if (!go || top !== page) return
    way.value = undefined
    void go()
  })

  function turnAway() {
    way.value = () => {
      toast(disabled)
      setTimeout(() => (topPage.value === page ? backOrHome() : fail(disabled)), 1000)
    }
  }

  function show({ forum: record, detail_top, notice, thread }: ForumIndex) {
    forum.value = record
    page.bar.title = record.name
    notices.value = notice ?? []
    remember('forum', record)
    remember('notice', notices.value)
    const known = new Map(tabs.value.map(tab => [tab.key, tab]))
    tabs.value = (thread ?? []).map(tab => {
      const posts = openForumTab(tab, { fid, pinned, renew })
      return known.get(posts.key) ?? posts
    })
    top = [detail_top || []].flat()
  }

  /** Gives in words why nothing came. */
  async function askIndex() {
    const before = forum.value.is_member
    const reply: Answer<ForumIndex> = await forumIndex({ fid }).catch(() => false)
    if (!isOk(reply) || !reply.data.forum) return reply ? infoOf(reply) || '数据加载失败' : noAnswer
    const { is_member } = forum.value
    // Whoever has joined or left meanwhile knows better.
    const record = is_member === before ? reply.data.forum : { ...reply.data.forum, is_member }
    show({ ...reply.data, forum: record })
  }
  let index: Promise<string | undefined> | undefined
  let top: PostRecord[] = []
  const pinned = () => Promise.resolve(index).then(() => top)

  function renew() {
    removeRequestCache('/vyapi/com/forumIndex', fid)
    removeRequestCache('vyapi/event/get_forum_event', fid)
    index = askIndex()
  }

  let latest = activities.value
  // They would move the posts that somebody reads: late ones wait until the page is shown again.
  const showActivities = () => (activities.value = latest)
  onPageShow(showActivities)
  async function askActivities() {
    const reply = await getForumEventTwo({ forum_id: fid, page: 1, limit: 2 }).catch(() => false as const)
    if (!isOk(reply) || !Array.isArray(reply.data.data)) return
    latest = reply.data.data
    remember('activity', latest)
    if (!tabs.value.some(({ list }) => list.items.value.length)) showActivities()
  }

  /** Counts the loadings, of which only the last one counts, and knows what the member was then. */
  let run = 0
  let askedAs = false

  /** Some may see that there is such a forum, but not what is in it. True when the member is sent away. */
  async function askRights(mine: number) {
    const reply = await getForumPower({ fid, action: 'visit,audit,send_thread' }).catch(() => false as const)
    await index
    if (mine !== run) return true
    access.value = isOk(reply) ? reply.data : {}
    const { visit, user } = access.value
    const isClosed = visit && !isOn(visit.visit) && String(forum.value.attribute) === '2'
    const hasPaid = user?.is_user === undefined || Number(user.is_user)
    if (!isClosed && hasPaid) return false
    way.value = () => openIntroduction(fid, redirect)
    return true
  }

  /** Whether the posts may be seen, or in words why that can't be told. */
  async function askAdmission() {
    const browsing = getFidPower({ fid, action: 'browse_power' }).catch(() => false as const)
    const [failure, reply] = await Promise.all([index, browsing])
    if (infoOf(reply) === disabled) return disabled
    if (!reply) return noAnswer
    return failure ?? (isOk(reply) && Boolean(Number(reply.data.browse_power)))
  }

  async function load() {
    const mine = ++run
    const isOpening = state.value !== 'ready'
    if (isOpening) state.value = 'loading'
    await launched
    index = askIndex()
    void askActivities()
    const rights = askRights(mine)
    const before = forum.value.is_member
    const admitted = await askAdmission()
    if (mine !== run) return
    // Whoever has joined meanwhile sees more than was asked for.
    if (before !== undefined && hasJoined({ is_member: before }) !== hasJoined(forum.value)) return load()
    askedAs = hasJoined(forum.value)
    if (admitted === disabled) turnAway()
    else if (typeof admitted === 'string') {
      if (isOpening) fail(admitted)
      return false
    } else {
      state.value = admitted ? 'ready' : 'refused'
      if (!admitted && isOpening && !(await rights)) way.value = askToJoin
    }
  }

  async function askToJoin() {
    if (await ask({ content: notAdmitted })) await openIntroduction(fid, relaunch)
  }

  /** Whoever joins sees more, and whoever leaves less. */
  const renewAfterJoining = () => state.value !== 'loading' && askedAs !== hasJoined(forum.value) && load()
  onPageShow(renewAfterJoining)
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
    forum,
    notices,
    activities,
    pinned,
    tabs,
    state,
    message,
    load,
    renewAfterJoining,
    /** Whether there is a button for it. */
    publishes,
    /** Whether the member may write here, or could after joining. */
    mayPublish: computed(() => {
      const { audit, send_thread } = access.value ?? {}
      const admits = typeof audit === 'object' && isOn(audit.audit)
      return (hasJoined(forum.value) || admits) && isOn(send_thread?.send_thread)
    }),
  }
}
