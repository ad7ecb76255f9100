import { onBeforeUnmount, onMounted, shallowRef } from 'vue'
import { threadReply } from '@/api/com'
import type { CommentRecord, PostRecord } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { userName } from '@/ui/members/displayNames'
import { decodeEntities } from '@/ui/texts/richHtml'

interface ReplyLine {
  id: Id
  name: string
  text: string
}

/** A reply may have lost its writer, and one of pictures alone has no text. */
const lineOf = ({ id, user, nameless_id, image, content }: CommentRecord): ReplyLine => ({
  id,
  name: user && userName({ user, nameless_id }),
  text: (image?.length ? '「图片」 ' : '') + decodeEntities(content ?? '').replace(/<br[^>]*>/gi, ' '),
})

/** Lines that were shown already: a card that is scrolled back to is as high as it was. */
const known = new Map<string, ReplyLine[]>()
/** Without a network each card fails, and once is enough to say so. */
let memberKnows = false

/** The first replies to a post, once its card has stayed for a moment. */
export function useReplyPreview({ id, reply_count }: PostRecord) {
  const key = `${id} ${reply_count}`
  const lines = shallowRef(known.get(key))

  async function load() {
    try {
      const reply = await threadReply({ tid: id, page: 1, row: 5 })
      lines.value = isOk(reply) ? reply.data.list.slice(0, 5).map(lineOf) : []
      known.set(key, lines.value)
      memberKnows = false
    } catch (error) {
      console.warn('回复加载失败', error)
      lines.value = []
      if (!memberKnows) toast('未知异常，请稍候重试')
      memberKnows = true
    }
  }

  if (!lines.value) {
    let timer: ReturnType<typeof setTimeout>
    onMounted(() => (timer = setTimeout(load, 400)))
    onBeforeUnmount(() => clearTimeout(timer))
  }
  return lines
}
