import { computed } from 'vue'
import { buyFree, nowBuyCourse } from '@/api/school'
import { isRunning } from '@/api/recordRules'
import { infoOf, isOk, isOn, wordsOf } from '@/api/reply'
import { checkBuyer } from '@/features/shop/payment'
import { toAddress } from '@/kit/address'
import { isIos } from '@/kit/device'
import { ask, toast } from '@/kit/dialogs'
import { push, stayed } from '@/kit/navigation'
import { emit } from '@/store/events'
import { buyAsGuest } from '@/store/guestBuyer'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { unlessLeft } from '@/ui/unlessLeft'
import { mayTry, nextStep, type Reader, readingAddress } from './courseRules'
import type { OpenCourse, PlacedLesson } from './useCourse'

/** Subscribes a reader to a course that is free, paid or for members only, and opens its lessons. */
export function useSubscription({ course, whole, isColumn, lessons, isOwned, change }: OpenCourse) {
  const store = useStore()
  const init = useInit()
  emit('leadsTo', ['/packageC/columnsOrder/createOrder'])
  const reader = computed((): Reader => ({
    isMember: isRunning(store.userInfo.member_info),
    hasMemberships: isOn(init.config.membership_is_open),
    isIos,
  }))
  const step = computed(() => nextStep(course.value, reader.value))

  async function takeFree() {
    const reply = await withSpinner(buyFree({ id: course.value.id }))
    if (isOk(reply)) {
      change({ is_set: 1 })
      emit('paid', {})
      void store.getGoodsNum()
    } else toast(wordsOf(reply))
    return isOk(reply)
  }

  async function take() {
    const { id, type } = course.value
    if (step.value === 'join') return push('/packageB/member/member-center')
    if (step.value === 'free') return (await takeFree()) && toast('订阅成功')
    const reply = await unlessLeft(
      nowBuyCourse({ combinationId: 0, secKillId: 0, bargainId: 0, cartNum: 1, productId: id }),
    )
    if (!reply) return
    if (!isOk(reply) || !reply.data.cartId) return toast(infoOf(reply) || '获取订单失败')
    const order = { ids: reply.data.cartId, productid: id, opentype: type ?? 0 }
    await push(toAddress('/packageC/columnsOrder/createOrder', order))
  }

  const subscribe = singly(async () => {
    if (step.value === 'open') {
      if (!store.hasLogin) buyAsGuest()
      const isHere = stayed()
      return (await takeFree()) && isHere() && start()
    }
    if (await checkBuyer()) await take()
  })

  /**
   * Opens a lesson, or offers the subscription if it is locked. `from`: words for the question, as in "next lesson".
   */
  async function open(lesson: PlacedLesson, from = '') {
    if (isOwned.value || mayTry(lesson)) {
      const address = readingAddress(course.value.id, lesson, isOwned.value)
      return address && push(address)
    }
    const content = `${from}本期不支持试读，订阅后可以阅览`
    if (await ask({ title: '推荐订阅', content, confirmText: '立即订阅' })) await subscribe()
  }

  async function start() {
    const { id } = course.value
    const [first] = lessons.value
    if (!isColumn.value) return push(toAddress('/packageC/columnsRead/readSingle', { id, gid: id }))
    return first ? open(first) : toast('暂无内容')
  }

  return {
    thing: `school ${course.value.id}` as const,
    /** Whether the next step is known: the site's settings decide whether only members with a membership may buy. */
    isKnown: computed(() => init.isKnown && typeof whole.now === 'object'),
    step,
    reader,
    isForMembers: computed(() => reader.value.hasMemberships && isOn(course.value.is_member_goods)),
    subscribe,
    open,
    start,
  }
}
