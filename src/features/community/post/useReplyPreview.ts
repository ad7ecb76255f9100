import { computed, onBeforeUnmount, onMounted, shallowRef, watch } from 'vue'
import { threadReply } from '@/api/comments'
import type { CommentRecord, Numeric, PostRecord } from '@/api/records'
import { type Id, isLost, isOk, isSameId } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { readCount } from '@/kit/format'
import { userName } from '@/ui/members/displayNames'
import { decodeEntities } from '@/ui/texts/richHtml'

interface ReplyLine {
  id: Id
  name: string
  text: string
}

const most = 5

/** A line of the preview. A reply may have no writer any more, and no text when it has only pictures. */
const lineOf = ({ id, user, image, content }: CommentRecord): ReplyLine => ({
  id,
  name: userName({ user }),
  text:
    (image?.length ? '「图片」 ' : '') +
    decodeEntities(content ?? '')
      .replace(/<br[^>]*>/gi, ' ')
      // Replies on a floor end with this word when they have a picture.
      .replace(/\[图片\]$/, ''),
})

/** The first lines, with replies on floors: the room that is kept is reckoned from all replies. */
function firstOf(list: CommentRecord[]) {
  const all = list.length < most ? list.flatMap(reply => [reply, ...(reply.comment ?? [])]) : list
  return all.slice(0, most).map(lineOf)
}

/** The lines last shown for each post, with the number of replies at that time. */
const known = new Map<Id, { count?: Numeric; lines: ReplyLine[] }>()
function recall({ id, reply_count }: PostRecord) {
  const last = known.get(id)
  return last && isSameId(last.count, reply_count) ? last.lines : undefined
}
/** The member has been told that the network is gone: one card is enough to say so. */
let hasToldFailure = false

/** The first replies to a post. They load when its card has been there for a moment, and when their number changes. */
export function useReplyPreview(post: () => PostRecord) {
  const key = computed(() => [post().id, post().reply_count].join(' '))
  const lines = shallowRef(recall(post()))

  async function load() {
    const wanted = key.value
    const { id, reply_count: count } = post()
    let found: ReplyLine[] = []
    const reply = await threadReply({ tid: id, page: 1, row: most })
    if (isOk(reply)) found = firstOf(reply.data.list)
    if (!isLost(reply)) known.set(id, { count, lines: found })
    else if (!hasToldFailure) toast('未知异常，请稍候重试')
    hasToldFailure = isLost(reply)
    if (wanted === key.value) lines.value = found
  }

  let timer: ReturnType<typeof setTimeout>
  function look() {
    clearTimeout(timer)
    const found = recall(post())
    if (found) lines.value = found
    else timer = setTimeout(load, 400)
  }
  onMounted(look)
  watch(key, look)
  onBeforeUnmount(() => clearTimeout(timer))

  /** The number of lines to keep room for from the start, so that the cards below don't move. */
  const rows = computed(() => (lines.value?.length === 0 ? 1 : Math.min(most, readCount(post().reply_count))))
  return { lines, rows }
}
