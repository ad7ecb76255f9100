/*
 * Lets a member write a wish on a card or change it. `wishNow` reads what the back end holds. Such
 * a record fills the form of `useWish`, and `sendChanges` gets the same reader for asking again.
 * Typed and suggested text both end in `wish.content`, which is checked only on sending.
 */
import { ref } from 'vue'
import { blessCollect, blessCollectInfo, type BlessCard, type OwnWish, blessWordRand } from '@/api/greetings'
import { type Id, isLost, isOk, lostReply, okReply, type Reply, wordsOf } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { uploadGreetingPicture } from '@/api/upload'
import { ask, toast } from '@/kit/dialogs'
import { daysAgo, parseTime } from '@/kit/format'
import { useInit } from '@/store/init'
import { backOrHome } from '@/store/wayfinding'
import { uploadOnePicture } from '@/ui/pictures/usePictureUploads'
import { sendChanges } from '@/ui/sendChanges'
import { singly } from '@/ui/singly'
import { unlessLeft } from '@/ui/unlessLeft'
import { useFormUntilSent } from '@/ui/useFormUntilSent'

/** Whether a card still takes wishes: until the end of its day. A card without a day takes none. */
const takesWishes = ({ day }: Pick<BlessCard, 'day'>) => daysAgo(parseTime(day), siteNow()) <= 0

/** The member's own wish on a card; an empty one until they have sent any. */
export async function wishNow(logId: Id): Promise<Reply<Required<OwnWish>>> {
  const reply = await blessCollectInfo({ logId })
  // A lost answer must not pass for an empty wish, or a wish already sent would be taken for a new
  // one. A refusal does count as empty.
  if (isLost(reply)) return lostReply
  const { content = '', cover = '' } = (isOk(reply) && reply.data) || {}
  return okReply({ content, cover })
}

/** The form for a member's wish on a card, new or changed. */
export function useWish(logId: Id, card: BlessCard, record: Required<OwnWish>) {
  const isAgain = !!record.content
  const { form: wish, submit } = useFormUntilSent(String(logId), record, {
    send(own, known) {
      // A limit that is missing (NaN) or 0 sets no limit.
      const limit = Number(useInit().config.weibo_content_limit)
      if (!own.content.trim()) toast('请先填写祝福语')
      else if (limit && own.content.length > limit) toast('文本长度超出')
      else
        return sendChanges({
          known,
          own,
          words: { content: '祝福语', cover: '图片' },
          now: () => wishNow(logId),
          send: (wish, open) => open(blessCollect)({ logId, ...wish }),
        })
    },
    leave: backOrHome,
    told: () => (isAgain ? '保存成功' : '提交成功'),
  })

  const isOpen = takesWishes(card)
  // A card without a day is closed as well, but without this message.
  if (!isOpen && card.day) toast('已过祝福收集时间，无法发送祝福')

  /** The text that was suggested last. */
  let suggested = ''
  const to = ref(0)
  async function suggest(kind = to.value) {
    to.value = kind
    const reply = await unlessLeft(blessWordRand({ blessId: card.bless_id ?? '', to: kind }))
    if (!reply) return
    if (isLost(reply)) return toast(wordsOf(reply))
    if (!isOk(reply) || !reply.data.content) return toast('管理员未配置祝福语')
    const own = wish.value.content
    // Empty text and an untouched suggestion are replaced without a question. One changed letter
    // makes the text the member's own.
    if (
      own &&
      own !== suggested &&
      !(await ask({ content: '是否替换已填写的祝福语？', confirmText: '替换' }))
    )
      return
    wish.value.content = suggested = reply.data.content
  }

  return {
    wish,
    isOpen,
    isAgain,
    to,
    suggest,
    addPicture: singly(async () => {
      // An upload that yields nothing leaves the earlier picture in place.
      wish.value.cover = (await uploadOnePicture(uploadGreetingPicture)) ?? wish.value.cover
    }),
    send: submit,
  }
}
