import { ref, shallowRef } from 'vue'
import { forumAdminList, type ForumLeader, type ForumPayStatus, isNoForumUser } from '@/api/forums'
import { type Id, infoOf, isLost, isOk, isOn, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { back, pageStack, redirect, topPage } from '@/kit/navigation'
import { onPageShow, onPullDown, usePage } from '@/kit/page'
import { launched } from '@/store/launched'
import { sharedRecord } from '@/store/records'
import { useTurningAway } from '@/ui/useGoingOn'
import { forumAtTap } from './forumAtTap'
import { askAnew, readForum } from './useJoining'

const directory = 'pages/forum-page/classify-first'

/** A forum, who is in charge of it and what it costs: each comes with its own answer, and anew at every return. */
export function useIntroduction(fid: Id) {
  const page = usePage()
  const forum = shallowRef(forumAtTap(fid))
  /** Once it is known, a later failure leaves what is there. */
  const state = ref<'loading' | 'known' | 'failed'>('loading')
  const leaders = shallowRef<ForumLeader[]>()
  /** Nothing until the back end has told. */
  const payment = shallowRef<ForumPayStatus | 'free' | 'failed'>()

  const turnAway = useTurningAway()
  async function askForum() {
    // The first time a copy will do: it is there at once.
    const isFirst = state.value === 'loading'
    const { reply, forum: record } = await (isFirst ? readForum(fid) : askAnew(fid))
    if (record) {
      // Lists on the pages below learn of a payment this way.
      forum.value = sharedRecord('forum', record, 'page')
      page.bar.title = record.name
      state.value = 'known'
    } else if (state.value !== 'known') {
      state.value = 'failed'
      if (isLost(reply) || !infoOf(reply)) return false
      turnAway(wordsOf(reply), leave)
    }
    return !!record
  }

  /** Leads to the directory of forums when this one doesn't exist. */
  const leave = () => (pageStack.value.at(-2)?.route === directory ? back() : redirect(`/${directory}`))

  async function askLeaders() {
    const reply = await forumAdminList({ fid })
    if (isOk(reply)) leaders.value = [...(reply.data.adminOne ?? []), ...(reply.data.adminTwo ?? [])]
    else leaders.value ??= []
  }

  async function askPayment() {
    const reply = await isNoForumUser({ fid })
    if (isLost(reply)) payment.value ??= 'failed'
    else payment.value = isOk(reply) ? reply.data : 'free'
  }

  async function load() {
    if (state.value === 'failed') state.value = 'loading'
    await launched
    const [isKnown] = await Promise.all([askForum(), askLeaders(), askPayment()])
    return isKnown
  }
  onPageShow(async () => {
    const isKnown = await load()
    const { value } = payment
    if (isKnown && typeof value === 'object' && !isOn(value.is_user) && topPage.value === page)
      toast('加入后即可浏览内容')
  })
  onPullDown(load)

  return { forum, state, leaders, payment, load }
}
