import { onBeforeUnmount, ref } from 'vue'
import { blessCollect, blessCollectInfo, type BlessCard, blessWordRand } from '@/api/greetings'
import { type Id, isLost, isOk, wordsOf } from '@/api/reply'
import { uploadGreetingPicture } from '@/api/upload'
import { ask, toast } from '@/kit/dialogs'
import { parseTime } from '@/kit/format'
import { useInit } from '@/store/init'
import { useKeptWriting } from '@/store/keptWriting'
import { backOrHome } from '@/store/wayfinding'
import { answered } from '@/ui/answered'
import { uploadOnePicture } from '@/ui/pictures/usePictureUploads'
import { checkContentViolation } from '@/ui/publishing/contentViolation'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'

const oneDay = 86_400_000
/** Wishes are taken until the day is over; a card without one takes none. */
const takesWishes = ({ day }: Pick<BlessCard, 'day'>) => {
  const start = new Date(parseTime(day)).setHours(0, 0, 0, 0)
  return start + oneDay > Date.now()
}

/** A wish on a card: the member's first, or a better one. */
export function useWish(logId: Id, card: BlessCard) {
  const name = `wish ${logId}`
  const { writing: wish, open, drop } = useKeptWriting<{ content: string; cover: string }>()
  const wasBegun = open(name, { content: '', cover: '' })
  const isAgain = ref(false)
  const isOpen = takesWishes(card)
  if (!isOpen && card.day) toast('已过祝福收集时间，无法发送祝福')

  void blessCollectInfo({ logId }).then(reply => {
    if (!isOk(reply) || !reply.data?.content) return
    isAgain.value = true
    // What the member types by now is newer.
    if (wish.value && !wasBegun && !wish.value.content && !wish.value.cover)
      Object.assign(wish.value, { content: reply.data.content, cover: reply.data.cover ?? '' })
  })

  /** The text that was suggested last. */
  let suggested = ''
  const to = ref(0)
  async function suggest(kind = to.value) {
    to.value = kind
    const reply = await answered(blessWordRand({ blessId: card.bless_id ?? '', to: kind }))
    if (!reply || to.value !== kind || !wish.value) return
    if (isLost(reply)) return toast(wordsOf(reply))
    if (!isOk(reply) || !reply.data.content) return toast('管理员未配置祝福语')
    const own = wish.value.content
    if (
      own &&
      own !== suggested &&
      !(await ask({ content: '是否替换已填写的祝福语？', confirmText: '替换' }))
    )
      return
    wish.value.content = suggested = reply.data.content
  }

  const isSending = ref(false)
  let isTaken = false
  onBeforeUnmount(() => isTaken && drop(name))
  const goOn = useGoingOn()
  return {
    wish,
    isOpen,
    isAgain,
    to,
    suggest,
    isSending,
    addPicture: singly(async () => {
      isSending.value = true
      const path = await uploadOnePicture(uploadGreetingPicture).finally(() => (isSending.value = false))
      if (path && wish.value) wish.value.cover = path
    }),
    send: singly(async () => {
      if (!wish.value?.content.trim()) return toast('请先填写祝福语')
      const { weibo_content_limit: limit } = useInit().config
      if (Number(limit) && wish.value.content.length > Number(limit)) return toast('文本长度超出')
      const reply = await answered(blessCollect({ logId, ...wish.value }))
      if (!reply) return
      if (!isOk(reply)) {
        if (!checkContentViolation(reply)) toast(wordsOf(reply))
        return
      }
      toast(isAgain.value ? '保存成功' : '提交成功', { duration: 2000 })
      isTaken = true
      // The text wants to be read. Until then another tap is none.
      await new Promise(resolve => setTimeout(resolve, 800))
      goOn(backOrHome)
    }),
  }
}
