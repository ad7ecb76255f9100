import { computed, watch } from 'vue'
import { forumAdminList, isNoForumUser } from '@/api/forums'
import { type Id, infoOf, isOn } from '@/api/reply'
import { useOpenPayment } from '@/features/shop/payment'
import { toast } from '@/kit/dialogs'
import { back, pageStack, redirect, topPage } from '@/kit/navigation'
import { onPageShow, onPullDown, usePage } from '@/kit/page'
import { useTurningAway } from '@/ui/useGoingOn'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { useForum } from './useForum'

const directory = 'pages/forum-page/classify-first'

/** A forum, who is in charge of it and what it costs: each comes with its own answer, and anew at every return. */
export function useIntroduction(fid: Id) {
  const page = usePage()
  const { forum, index } = useForum(fid, { renews: true })
  const leaders = useQuery(() => forumAdminList({ fid }), { renews: true })
  const payment = useQuery(() => isNoForumUser({ fid }), { renews: true })
  const status = computed(() => ifKnown(payment.now))
  const paying = useOpenPayment(() => ({ thing: `forum ${fid}` }))

  const turnAway = useTurningAway()
  /** Leads to the directory of forums when this one doesn't exist. */
  const leave = () => (pageStack.value.at(-2)?.route === directory ? back() : redirect(`/${directory}`))
  watch(
    () => index.now === 'failed' && index.refusal && infoOf(index.refusal),
    why => why && turnAway(why, leave),
  )

  const load = async () =>
    (await Promise.all([index, leaders, payment].map(({ renew }) => renew()))).every(Boolean)
  onPullDown(load)
  onPageShow(async () => {
    await Promise.all([index.asking, payment.asking])
    if (
      typeof index.now === 'object' &&
      status.value &&
      !isOn(status.value.is_user) &&
      topPage.value === page &&
      // Nobody who may have paid is told to do so.
      !paying.words.value
    )
      toast('加入后即可浏览内容')
  })

  return {
    forum,
    index,
    leaders: computed(() => {
      const { adminOne = [], adminTwo = [] } = ifKnown(leaders.now, {})
      return leaders.now === 'coming' ? undefined : [...adminOne, ...adminTwo]
    }),
    payment,
    status,
    load,
  }
}
