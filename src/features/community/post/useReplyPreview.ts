import { computed, onBeforeUnmount, onMounted, shallowRef, watch } from 'vue'
import { threadReply } from '@/api/comments'
import type { CommentRecord, PostRecord } from '@/api/records'
import { type Id, isLost, isOk } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { readCount } from '@/kit/format'
import { useStore } from '@/store/root'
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

/** What was shown last, by reader, post and number of replies. */
const known = new Map<string, ReplyLine[]>()
/** The member has been told that the network is gone: one card is enough to say so. */
let hasToldFailure = false

/** The first replies to a post. They load when its card has been there for a moment, and when their number changes. */
export function useReplyPreview(post: () => PostRecord) {
  const store = useStore()
  const key = computed(() => [store.userInfo.uid, post().id, post().reply_count].join(' '))
  const lines = shallowRef(known.get(key.value))

  async function load() {
    const wanted = key.value
    let found: ReplyLine[] = []
    const reply = await threadReply({ tid: post().id, page: 1, row: most })
    if (isOk(reply)) found = firstOf(reply.data.list)
    if (!isLost(reply)) known.set(wanted, found)
    else if (!hasToldFailure) toast('未知异常，请稍候重试')
    hasToldFailure = isLost(reply)
    if (wanted === key.value) lines.value = found
  }

  let timer: ReturnType<typeof setTimeout>
  function look() {
    clearTimeout(timer)
    const found = known.get(key.value)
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
